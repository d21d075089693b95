import { plainQuotes, splitWords } from '@/core/words';

// Kana and Han, which stand without spaces between their words.
const UNSPACED = /[\u3041-\u9fff\uf900-\ufaff\ud840-\ud87f]/;

/** A run of such characters falls into single ones; punctuation stays with its neighbour. */
export function charactersOf(run: string): string[] {
  if (!UNSPACED.test(run)) return [run];
  const cuts = splitWords(run)
    .slice(1)
    .map(({ start }) => start);
  return [0, ...cuts].map((start, index) => run.slice(start, cuts[index]));
}

export const spacedPieces = (text: string) => text.split(/\s+/).filter(Boolean);
const piecesOf = (text: string) => spacedPieces(text).flatMap(charactersOf);

/** Where the particle stands as a word of its own, or -1. */
export function particleAt(sentence: string, particle: string): number {
  const literal = particle.replace(/[\\^$.*+?()[\]{}|/]/g, '\\$&');
  const match = new RegExp(`(^|\\P{L})${literal}(?!\\p{L})`, 'iu').exec(sentence);
  return match ? match.index + (match[1]?.length ?? 0) : -1;
}

/** Its words alike for all who write them in other capitals, quotes or punctuation. */
const wordsOf = (text: string) =>
  piecesOf(
    plainQuotes(text)
      .normalize('NFC')
      .toLocaleLowerCase()
      .replace(/[^\p{L}\p{M}\p{N}']+/gu, ' '),
  );

export const isSameSentence = (typed: string, expected: string) =>
  wordsOf(typed).join(' ') === wordsOf(expected).join(' ');

/** Only letters and digits count: "Nei5 Hou2" is "nei5hou2". */
export function isSameWord(typed: string, expected: string): boolean {
  const form = (text: string) =>
    text
      .normalize('NFC')
      .toLocaleLowerCase()
      .replace(/[^\p{L}\p{N}]/gu, '');
  return expected !== '' && form(typed) === form(expected);
}

/** What the learner said, piece by piece, with those marked that the correct sentence lacks. */
export function markSaid(said: string, correct: string) {
  const bare = (text: string) =>
    plainQuotes(text)
      .normalize('NFC')
      .toLowerCase()
      .replace(/[^\p{L}\p{M}\p{N}'\s]/gu, '');
  // A dash on its own is nobody's mistake.
  const known = new Set(['', ...piecesOf(bare(correct))]);
  return piecesOf(said).map((text) => ({ text, isWrong: !known.has(bare(text)) }));
}

/** Whether one of the wordings was heard, in any order and with any ending: "hanging out" is "hang out". */
export function usedExpr(heard: string, wordings: readonly string[]): boolean {
  const said = wordsOf(heard);
  const wasHeard = (word: string) =>
    said.some((other) => other === word || (word.length > 3 && other.startsWith(word.slice(0, -1))));
  return said.length > 0 && wordings.some((wording) => wordsOf(wording).every(wasHeard));
}
