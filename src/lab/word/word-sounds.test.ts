/*
 * Checks how a graded word turns into advice and drawing: the sentence on what to fix, the tips,
 * the sound to train, the bars and the rows. The words are built by sending small engine replies
 * through toPronunciationResult, so levels and IPA are derived by the real conversion and a change
 * there can fail these tests too.
 */
import { i18n } from '@/core/i18n';
import { toPronunciationResult } from '@/services/http/lab/pronunciation-result.records';
import { describeFix } from '../read-aloud/describe-fix';
import { asOneWord, clarityBars, soundRows, tipKeys, worstPhoneme } from './word-sounds';

type Sound = { p: string; score: number; error?: string; said?: string };

function graded(...phonemes: Sound[]) {
  const [word] = toPronunciationResult({
    engine_version: '1',
    sentence: { accuracy: 1 },
    words: [{ word: 'x', phonemes }],
  }).words;
  // Indexing may give undefined for the type checker; the throw narrows it to a word.
  if (!word) throw new Error('no word');
  return word;
}

/**
 * Shared by three tests: a named substitution, a clear sound and a deletion in last place.
 */
const third = graded(
  { p: 'TH', score: 21, error: 'substitution', said: 'S' },
  { p: 'ER', score: 88 },
  { p: 'D', score: 30, error: 'deletion' },
);

it('says what was wrong with a word, or which sound is weak', async () => {
  await i18n.changeLanguage('en');
  // A substitution that doesn't name what was said can't be described, so the weakest sound is
  // told instead: EH with 30, not T with 40.
  const unnamed = graded({ p: 'T', score: 40, error: 'substitution' }, { p: 'EH', score: 30 });
  expect([third, unnamed, graded()].map((word) => describeFix(i18n.t, word))).toEqual([
    'you said /s/ instead of /θ/, and the final /d/ sound is missing',
    'the /ɛ/ sound is weak',
    'this word is weak',
  ]);
});

it('takes a word whose characters were graded one by one as one', () => {
  const characters = [
    { word: '早', ipa: 'zou2', accuracy: 90, phonemes: [{ p: 'Z', ipa: 'z', score: 90 }] },
    { word: '晨', ipa: 'san4', accuracy: 20, phonemes: [{ p: 'S', ipa: 's', score: 20 }] },
  ];
  // The expected 55 is the sentence's accuracy, and the level is that of the worse character.
  const result = toPronunciationResult({ engine_version: '1', sentence: { accuracy: 55 }, words: characters });
  const { phonemes, ...word } = asOneWord('早晨', result);
  expect(word).toEqual({ text: '早晨', ipa: '/zou2 san4/', score: 55, level: 'bad' });
  expect(phonemes.map(({ ipa }) => ipa)).toEqual(['z', 's']);
});

it('has a tip for each mistake, and one of its own for a lost ending', () => {
  expect(tipKeys(third)).toEqual([
    { key: 'TH', ipa: 'θ' },
    { key: 'finalStop', ipa: 'd' },
  ]);
  // The lost S is at place 0 of 2, so it keeps its own key; only a deletion in last place becomes
  // 'finalStop'.
  const lostStart = graded({ p: 'S', score: 1, error: 'deletion' }, { p: 'T', score: 90 });
  expect(tipKeys(lostStart)).toEqual([{ key: 'S', ipa: 's' }]);
});

it('trains the weakest sound first, and none that is clear', () => {
  const words = [third, graded({ p: 'S', score: 60 }, { p: 'T', score: 55 }), graded({ p: 'S', score: 90 })];
  expect(words.map((word) => worstPhoneme(word)?.symbol)).toEqual(['TH', 'T', undefined]);
});

it('draws sounds as bars, in rows that fit a phone', () => {
  // Rounds to four places, so that floating-point noise can't fail the comparison.
  const rounded = (score: number) => clarityBars(score).map((bar) => Math.round(bar * 1e4) / 1e4);
  expect(rounded(75)).toEqual([0.4125, 0.675, 0.525, 0.75, 0.465]);
  // Scores under 35 are raised to 0.35 before the pattern applies, hence equal bars for 5 and 35.
  expect(rounded(5)).toEqual(rounded(35));
  // Seven sounds need ceil(7 / 5) = 2 rows of up to ceil(7 / 2) = 4, so 4 and 3 rather than 5 and
  // 2.
  const rows = (count: number) => soundRows([...'international'.slice(0, count)]).map((row) => row.length);
  expect([0, 5, 7, 11].map(rows)).toEqual([[], [5], [4, 3], [4, 4, 3]]);
});
