/*
 * Checks which focus sounds get a note and whether the graded words hold any of them at all.
 */
import type { PronunciationLevel } from '@/services/constants';
import type { PronunciationWord } from '@/services/http/lab/pronunciation-result.records';
import { focusChecked, focusNotes } from './say-score';

/**
 * The word's IPA is joined from its sounds, so 'think' becomes /θŋk/ and can hold a focus of two
 * sounds, 'ŋk'.
 */
const word = (
  text: string,
  ...sounds: [ipa: string, level: PronunciationLevel, said?: string][]
): PronunciationWord => ({
  text,
  ipa: `/${sounds.map(([ipa]) => ipa).join('')}/`,
  score: null,
  level: 'none',
  phonemes: sounds.map(([ipa, level, saidIpa]) => ({ symbol: ipa, ipa, score: 0, level, saidIpa })),
});
/**
 * θ is clear in 'three' and wrong in two later words, so its single note must come from 'think'.
 */
const words = [
  word('three', ['θ', 'good'], ['r', 'good']),
  word('think', ['θ', 'bad', 's'], ['ŋ', 'near'], ['k', 'good']),
  word('thin', ['θ', 'bad', 't']),
];

// 'r' was said well, so it has no note but counts as checked. 'ʃ' is in no word, so it has
// neither.
it.each([
  [['θ'], ['think θ s'], true],
  [['ŋk', 'θ'], ['think ŋk null', 'think θ s'], true],
  [['r'], [], true],
  [['ʃ'], [], false],
  [[], [], false],
])('tells about the focus %j', (focus, notes, checked) => {
  expect(focusNotes({ words }, focus).map((note) => `${note.word} ${note.sound} ${note.said}`)).toEqual(notes);
  expect(focusChecked({ words }, focus)).toBe(checked);
});
