import { plainQuotes, splitWords } from '@/core/words';

/** Offsets count UTF-16 units; the end is exclusive. */
type FeedbackSpan = { start: number; end: number };

/** An error of a graded text: its wrong words, and their place where the gateway knows it. */
export type Mark = { wrong: string; start?: number | null; end?: number | null };

/** A stretch of the text, with the position of its error in the list. */
type Piece = { text: string; mark: number | null };

/** The first place where no word is cut, so that "i" isn't found in "think"; or else the first at all, or -1. */
function placeOf(text: string, words: string): number {
  const first = text.indexOf(words);
  const known = first < 0 ? [] : splitWords(text);
  const cutsWord = (place: number) => known.some(({ start, end }) => start < place && place < end);
  let place = first;
  while (place >= 0 && (cutsWord(place) || cutsWord(place + words.length))) place = text.indexOf(words, place + 1);
  return place < 0 ? first : place;
}

function findSpan(text: string, wrong: string): FeedbackSpan | null {
  const words = wrong.trim();
  if (words === '') return null;
  const exact = placeOf(text, words);
  const alike = (written: string) => plainQuotes(written).toLocaleLowerCase();
  const start = exact >= 0 ? exact : placeOf(alike(text), alike(words));
  return start < 0 ? null : { start, end: start + words.length };
}

function spanOf(text: string, mark: Mark | string): FeedbackSpan | null {
  if (typeof mark === 'string') return findSpan(text, mark);
  const { start, end, wrong } = mark;
  const hasPlace = typeof start === 'number' && typeof end === 'number' && start >= 0 && start < end;
  return hasPlace && end <= text.length ? { start, end } : findSpan(text, wrong);
}

/** The whole text in pieces. Of two errors that overlap, only the earlier one is marked. */
export function splitMarked(text: string, marks: readonly (Mark | string)[]): Piece[] {
  const spans = marks
    .flatMap((error, mark) => {
      const span = spanOf(text, error);
      return span ? [{ ...span, mark }] : [];
    })
    .sort((one, other) => one.start - other.start || one.mark - other.mark);

  const pieces: Piece[] = [];
  let cursor = 0;
  for (const { start, end, mark } of spans) {
    if (start < cursor) continue;
    pieces.push({ text: text.slice(cursor, start), mark: null }, { text: text.slice(start, end), mark });
    cursor = end;
  }
  pieces.push({ text: text.slice(cursor), mark: null });
  return pieces.filter((piece) => piece.text !== '');
}
