import { ownMember } from '@/core/own-member';
import { SEPARATOR, stripTones } from '@/core/romanization';
import type { TypingPart } from '@/services/http/path/blocks.records';

type Syllables = readonly string[];
type Texts = Readonly<Record<string, readonly string[]>>;
type MethodKind = NonNullable<TypingPart['method']>['kind'];

/** `candidates` by one syllable, `phrases` by several written together; all without tones. */
export type ImeDict = { syllables: Syllables; candidates: Texts; phrases: Texts };
/** Picking `text` uses up `code`, and `rest` is still to be picked for. */
export type ImeCandidate = { text: string; code: string; rest: string };
type SyllablePiece = { text: string; state: 'ok' | 'partial' | 'invalid' };

const indexes = new WeakMap<Syllables, { set: ReadonlySet<string>; max: number }>();

function syllableSet(syllables: Syllables) {
  let index = indexes.get(syllables);
  if (!index) {
    index = { set: new Set(syllables), max: syllables.reduce((max, { length }) => Math.max(max, length), 0) };
    indexes.set(syllables, index);
  }
  return index;
}

export const isSyllable = (code: string, syllables: Syllables) => syllableSet(syllables).set.has(stripTones(code));

/** Each syllable is the longest after which the rest can still be split. Null where there is no way at all. */
export function splitSyllables(text: string, syllables: Syllables): string[] | null {
  const { set, max } = syllableSet(syllables);
  const letters = text.toLowerCase();
  const splitFrom = new Map<number, string[]>([[letters.length, []]]);
  for (let start = letters.length - 1; start >= 0; start--) {
    for (let end = Math.min(letters.length, start + max); end > start && !splitFrom.has(start); end--) {
      const rest = splitFrom.get(end);
      const piece = letters.slice(start, end);
      if (rest && set.has(piece)) splitFrom.set(start, [piece, ...rest]);
    }
  }
  return splitFrom.get(0) ?? null;
}

function piecesOfChunk(chunk: string, syllables: Syllables): SyllablePiece[] {
  let end = chunk.length;
  let split = splitSyllables(chunk, syllables);
  while (!split) split = splitSyllables(chunk.slice(0, --end), syllables);
  const whole = split.map((text): SyllablePiece => ({ text, state: 'ok' }));
  const text = chunk.slice(end);
  if (text === '') return whole;
  return [...whole, { text, state: syllables.some((syllable) => syllable.startsWith(text)) ? 'partial' : 'invalid' }];
}

/** How far a typed code is made of syllables. */
export const syllablePieces = (code: string, syllables: Syllables) =>
  code
    .toLowerCase()
    .split(SEPARATOR)
    .flatMap((chunk) => piecesOfChunk(chunk, syllables));

/** A tone and the separators after a syllable belong to it. */
function cutAfterLetters(text: string, letters: number): number {
  let cut = 0;
  for (let left = letters; cut < text.length; cut++) {
    if (SEPARATOR.test(text.charAt(cut))) continue;
    if (left === 0) break;
    left -= 1;
  }
  return cut;
}

/** The candidate bar for a typed code: longer phrases first, then the characters of its first syllable. */
export function lookupCandidates(code: string, { syllables, candidates, phrases }: ImeDict): ImeCandidate[] {
  const toneless = stripTones(code);
  if (toneless === '') return [];
  const found = new Map<string, ImeCandidate>();
  function add(table: Texts, key: string, letters = key.length) {
    const cut = cutAfterLetters(code, letters);
    for (const text of ownMember(table, key) ?? []) {
      if (!found.has(text)) found.set(text, { text, code: code.slice(0, cut).trim(), rest: code.slice(cut) });
    }
  }

  const split = splitSyllables(toneless, syllables);
  if (split?.[0]) {
    for (let count = split.length; count >= 2; count--) add(phrases, split.slice(0, count).join(''));
    add(candidates, split[0]);
  } else {
    add(phrases, toneless);
    add(candidates, toneless);
    for (const key of Object.keys(candidates)) if (key.startsWith(toneless)) add(candidates, key, toneless.length);
  }
  return [...found.values()];
}

/** The text that keys of a script add up to. No method joins its letters into other signs so far. */
export const composeText = (_kind: MethodKind | undefined, text: string) => text;

/** Whether the text holds a letter that only the phone's own keyboard for this method can have written. */
export function typedWithRealIme(text: string, keys: readonly (readonly string[])[], kind: MethodKind): boolean {
  const labels = new Set(keys.flat().map((label) => label.toLowerCase()));
  return [...text].some((char) => {
    if (!/\p{L}/u.test(char) || /[a-z]/i.test(char)) return false;
    const isOnKey = labels.has(char.toLowerCase());
    return kind === 'phonetic_pick' ? !isOnKey : isOnKey;
  });
}
