import { splitWords } from '@/core/words';

export type SpokenPart = { start: number; end: number };

/**
 * The parts of a text that light up one after the other while it is spoken: each word with the punctuation that
 * touches it, since a voice may report its place at an opening quote.
 */
export function spokenParts(text: string): SpokenPart[] {
  const parts: SpokenPart[] = splitWords(text).map(({ start, end }) => ({ start, end }));
  let previous: SpokenPart | undefined;
  for (const part of parts) {
    const gapStart = previous?.end ?? 0;
    const gap = text.slice(gapStart, part.start);
    const [before = ''] = /^\S*/.exec(gap) ?? [];
    if (previous) previous.end += before.length;
    if (!previous || before.length < gap.length) part.start -= (/\S*$/.exec(gap)?.[0] ?? '').length;
    previous = part;
  }
  if (previous) previous.end += (/^\S*/.exec(text.slice(previous.end))?.[0] ?? '').length;
  return parts;
}

export function partAt(text: string, position: number | null | undefined): SpokenPart | undefined {
  if (position === null || position === undefined) return undefined;
  return spokenParts(text).find((part) => part.start <= position && position < part.end);
}
