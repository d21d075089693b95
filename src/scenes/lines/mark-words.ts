import { plainQuotes } from '@/core/words';
import type { SceneLine } from '@/services/http/vocabulary/vocab-scenes.records';

type MarkSegment = { text: string; hit: boolean };
type Range = { start: number; end: number };

export const GAP = '_____';

const WORD_CHARACTER = /[\p{L}\p{N}']/u;
const SPACELESS =
  /[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}\p{Script=Thai}\p{Script=Lao}\p{Script=Khmer}\p{Script=Myanmar}]/u;

/** In lower case and with plain apostrophes, and as long as it was: "İ" in lower case would shift all behind it. */
export const comparable = (text: string) => plainQuotes(text.replace(/İ/g, 'i').toLowerCase());

const isJoined = (outside: string | undefined, inside = '') =>
  outside !== undefined && WORD_CHARACTER.test(outside) && !SPACELESS.test(outside) && !SPACELESS.test(inside);

function findPhrases(text: string, phrases: readonly string[]): Range[] {
  const line = comparable(text);
  const wanted = [...new Set(phrases.map((phrase) => comparable(phrase).trim()))].filter(Boolean);
  const found: Range[] = [];
  for (const phrase of wanted.sort((a, b) => b.length - a.length)) {
    for (let start = line.indexOf(phrase); start >= 0; start = line.indexOf(phrase, start + 1)) {
      const end = start + phrase.length;
      const isWhole = !isJoined(line[start - 1], line[start]) && !isJoined(line[end], line[end - 1]);
      if (isWhole && !found.some((other) => start < other.end && end > other.start)) found.push({ start, end });
    }
  }
  return found.sort((a, b) => a.start - b.start);
}

/** Cuts a text into the pieces that are one of the phrases, as whole words, and those between them. */
export function markWords(text: string, phrases: readonly string[]): MarkSegment[] {
  const pieces: MarkSegment[] = [];
  let reached = 0;
  for (const { start, end } of findPhrases(text, phrases)) {
    pieces.push({ text: text.slice(reached, start), hit: false }, { text: text.slice(start, end), hit: true });
    reached = end;
  }
  return [...pieces, { text: text.slice(reached), hit: false }].filter((piece) => piece.text !== '');
}

export const holdsPhrase = (text: string, phrase: string) => findPhrases(text, [phrase]).length > 0;

/** Whether the learner has used a phrase, be it in another form: "two coffees" uses "coffee". */
export const usesPhrase = (answer: string, phrase: string) => comparable(answer).includes(comparable(phrase));

/** The phrases, and the forms that are marked in this line: all, or those of one word. */
export const phrasesOf = ({ marks = [] }: SceneLine, phrases: readonly string[], wordId?: string) => [
  ...phrases,
  ...marks.filter(({ word }) => wordId === undefined || word === wordId).map(({ text }) => text),
];

export const firstLineWith = (lines: readonly SceneLine[], phrase: string, wordId?: string) =>
  lines.find((line) => findPhrases(line.text, phrasesOf(line, [phrase], wordId)).length > 0) ?? null;

export type GapText = { before: string; answer: string; after: string };

/** A line with a blank wherever it has the gap's answer. */
export function withGap(text: string, { before, answer, after }: GapText): string {
  // The gap may be part of a word, as in "I'_____".
  const sentence = comparable(text).indexOf(comparable(before + answer + after));
  const start = sentence + before.length;
  const blanked = sentence < 0 ? text : text.slice(0, start) + GAP + text.slice(start + answer.length);
  return markWords(blanked, [answer])
    .map((piece) => (piece.hit ? GAP : piece.text))
    .join('');
}
