const WORD = /([\p{L}\p{M}]+(?:['’-][\p{L}\p{M}]+)*)/u;

type WordPiece = { text: string; word: boolean };

/**
 * A line as the words that can be looked up and what stands between them; joined, the pieces are the line again.
 * Unlike in counting words, a number is none, and a run of Chinese characters is looked up as a whole.
 */
export const wordPieces = (line: string): WordPiece[] =>
  line
    .split(WORD)
    .map((text, place) => ({ text, word: place % 2 === 1 }))
    .filter(({ text }) => text !== '');

/** The marks that close a word, such as "?" or "。", at the start of what follows it. */
export const closingMarks = (piece: WordPiece | undefined) => piece?.text.match(/^[^\s\p{L}\p{N}]+/u)?.[0] ?? '';
