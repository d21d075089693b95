import type { VocabWord } from '@/services/http/vocabulary/vocab.records';
import { meaningsTooClose, pickOptions, shuffled } from '../../kit/pick-options';
import type { ExprMode } from './queue';
import { charactersOf, particleAt, spacedPieces } from './sentences';

const WRONG_OPTIONS = 3;

type Options = { right: string; options: string[] };
export type ChoiceExercise = Options &
  ({ kind: 'choose' } | { kind: 'register' } | { kind: 'particle'; before: string; gap: string; after: string });

const othersThan = (right: string, texts: readonly (string | null | undefined)[]) =>
  [...new Set(texts)].filter((text): text is string => Boolean(text) && text !== right);

/** Null unless there is a right option and a wrong one. */
const optionsOf = (right: string, wrong: readonly string[]): Options | null =>
  right && wrong.length > 0 ? { right, options: shuffled([right, ...wrong]) } : null;

function particleExercise({ expr, examples }: VocabWord, pool: readonly VocabWord[]): ChoiceExercise | null {
  const right = expr?.particle ?? '';
  const particles = pool.map((other) => other.expr?.particle);
  const options = optionsOf(right, shuffled(othersThan(right, particles)).slice(0, WRONG_OPTIONS));
  const sentence = examples.find((example) => particleAt(example, right) >= 0);
  if (!options || !sentence) return null;
  const start = particleAt(sentence, right);
  const end = start + right.length;
  const [before, gap, after] = [sentence.slice(0, start), sentence.slice(start, end), sentence.slice(end)];
  return { kind: 'particle', ...options, before, gap, after };
}

function registerExercise({ expr, exprText }: VocabWord, pool: readonly VocabWord[]): ChoiceExercise | null {
  const right = exprText?.register ?? expr?.register ?? '';
  // Without a label of its own the word shows its code, and the same register's label would stand there as wrong.
  const labels = pool.filter((other) => other.expr?.register !== right).map((other) => other.exprText?.register);
  const options = optionsOf(right, othersThan(right, labels));
  return options && { kind: 'register', ...options };
}

function chooseExercise({ text, concept, meaning }: VocabWord, pool: readonly VocabWord[]): ChoiceExercise | null {
  // One that means the same would be right too.
  const others = pool.filter((other) => other.concept !== concept && !meaningsTooClose(other.meaning, meaning));
  const texts = others.map((other) => other.text);
  const options = optionsOf(text, othersThan(text, texts).slice(0, WRONG_OPTIONS));
  return options && { kind: 'choose', ...options };
}

/** The exercise of this mode, or else the choice of the expression; null when the pool is too poor for that too. */
export function choiceExercise(mode: ExprMode, word: VocabWord, pool: readonly VocabWord[]): ChoiceExercise | null {
  const own = mode === 'particle' ? particleExercise(word, pool) : mode === 'register' && registerExercise(word, pool);
  return own || chooseExercise(word, pool);
}

export type OrderExercise = { sentence: string; pieces: string[]; tiles: string[]; joint: string };

/** Null when no order could be wrong. The tiles never lie in the right one. */
export function orderExercise({ expr, examples }: VocabWord): OrderExercise | null {
  const sentence = expr?.split ?? examples[0] ?? '';
  const spaced = spacedPieces(sentence);
  const pieces = spaced.length > 1 ? spaced : spaced.flatMap(charactersOf);
  if (new Set(pieces).size < 2) return null;
  const tiles = shuffled(pieces);
  if (tiles.every((tile, place) => tile === pieces[place])) tiles.push(...tiles.splice(0, 1));
  return { sentence, pieces, tiles, joint: spaced.length > 1 ? ' ' : '' };
}

/** The word among others of other meanings: from its own pool, or else from the session. */
export const listenOptions = (word: VocabWord, pool: readonly VocabWord[], session: readonly VocabWord[]) =>
  shuffled(pickOptions(shuffled(pool.length > 0 ? pool : session), word, 0));
