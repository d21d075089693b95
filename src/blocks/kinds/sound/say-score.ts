import type { PronunciationResult, PronunciationWord } from '@/services/http/lab/pronunciation-result.records';

/** A focus sound that went wrong in a word, and what was heard instead. */
export type FocusNote = { word: string; sound: string; said: string | null };

export type SayScore = {
  score: number;
  notes: FocusNote[];
  /** Whether the graded words hold any of the focus sounds: without that, no note is no good news. */
  checked: boolean;
};

/** The latest score of each sentence, by its place. */
export type SayScores = Readonly<Record<number, SayScore>>;

type Graded = Pick<PronunciationResult, 'words'>;

const holds = (word: PronunciationWord, sound: string) => (word.ipa ?? '').replace(/^\/|\/$/g, '').includes(sound);

/** One note at most for each focus sound: on the first word in which it wasn't clear. */
export function focusNotes({ words }: Graded, focus: readonly string[]): FocusNote[] {
  return focus.flatMap((sound) => {
    for (const word of words.filter((candidate) => holds(candidate, sound))) {
      const missed = word.phonemes.find(
        ({ ipa, level }) => ipa !== '' && sound.includes(ipa) && (level === 'near' || level === 'bad'),
      );
      if (missed) return { word: word.text, sound, said: missed.saidIpa ?? null };
    }
    return [];
  });
}

export const focusChecked = ({ words }: Graded, focus: readonly string[]) =>
  words.some((word) => focus.some((sound) => holds(word, sound)));

export const sayScoreOf = (result: PronunciationResult, focus: readonly string[]): SayScore => ({
  score: result.understandable,
  notes: focusNotes(result, focus),
  checked: focusChecked(result, focus),
});
