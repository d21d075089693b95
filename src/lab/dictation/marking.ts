import { plainQuotes, splitWords } from '@/core/words';

export type DictationResult = {
  correct: boolean;
  /** How many words don't match. */
  mismatched: number;
  /** How many of those differ in accent marks only. */
  marksOnly: number;
};

const OTHER_THAN_WORDS = /[^\p{L}\p{M}\p{N}'\s]/gu;

/** The words of a text, alike for all who write the same words in other capitals, quotes or punctuation. */
function normalizeWords(text: string): string[] {
  const plain = plainQuotes(text).normalize('NFC').toLowerCase().replace(OTHER_THAN_WORDS, ' ');
  return splitWords(plain).map((word) => word.text);
}

const withoutMarks = (word: string) => word.normalize('NFD').replace(/\p{M}/gu, '').normalize('NFC');

/** The length of the longest list of words that both texts hold in the same order. */
function countCommon(expected: readonly string[], typed: readonly string[]): number {
  let above: number[] = new Array(typed.length + 1).fill(0);
  for (const word of expected) {
    const row = [0];
    typed.forEach((other, place) => {
      const best = word === other ? (above[place] ?? 0) + 1 : Math.max(above[place + 1] ?? 0, row[place] ?? 0);
      row.push(best);
    });
    above = row;
  }
  return above[typed.length] ?? 0;
}

export function checkDictation(expected: string, typed: string): DictationResult {
  const [wanted, given] = [normalizeWords(expected), normalizeWords(typed)];
  if (given.length === 0) return { correct: false, mismatched: wanted.length, marksOnly: 0 };
  const length = Math.max(wanted.length, given.length);
  const mismatched = length - countCommon(wanted, given);
  const mismatchedLetters = length - countCommon(wanted.map(withoutMarks), given.map(withoutMarks));
  return { correct: mismatched === 0, mismatched, marksOnly: mismatched - mismatchedLetters };
}

/** The share of the sentence that was right, from 0 to 1. */
export function dictationAccuracy(expected: string, result: DictationResult): number {
  const total = normalizeWords(expected).length;
  return result.correct || total === 0 ? 1 : Math.max(0, 1 - result.mismatched / total);
}
