import { splitWords } from '@/core/words';

type SpokenPart = { start: number; end: number };

/**
 * The parts of a text that light up one after the other while it is spoken: each word with the punctuation that
 * touches it, since a voice may report its place at an opening quote.
 */
export function spokenParts(text: string): SpokenPart[] {
  const words = splitWords(text);
  return words.map(({ start, end }, place) => {
    const gapStart = words[place - 1]?.end ?? 0;
    const before = text.slice(gapStart, start);
    const after = text.slice(end, words[place + 1]?.start);
    // Punctuation with no space around it belongs to the word before.
    const isOwn = place === 0 || /\s/.test(before);
    return { start: isOwn ? gapStart + before.search(/\S*$/) : start, end: end + after.search(/\s|$/) };
  });
}

export function partAt(text: string, position: number | null | undefined): SpokenPart | undefined {
  if (position === null || position === undefined) return undefined;
  return spokenParts(text).find((part) => part.start <= position && position < part.end);
}
