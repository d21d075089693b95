/*
 * Turns a block into the flat list of steps that the learner goes through, and a finished step
 * into the entry that is handed in. Steps point to characters by place, so the character list and
 * the steps from one `planSteps` call belong together. The stored progress is checked against the
 * same plan.
 */
import type { HandwriteChar, HandwriteTolerance, PathBlockOf } from '@/services/http/path/blocks.records';
import type { HandwriteEntry } from '@/services/http/path/blocks-attempt.records';
import { type PadState, strokesDone } from '../pad/pad-state';

const MAX_CHARS = 6;
export const AUTO_HINT_AFTER = 2;

export const LEVEL_IDS = { 1: 'view', 2: 'trace', 3: 'hint', 4: 'memory' } as const;
type Level = keyof typeof LEVEL_IDS;

/** `char` is a place among the planned characters. Level 0 only shows a character that has no strokes. */
type HandwriteStep = { char: number; level: Level | 0 };
export type LevelEntry = HandwriteEntry & { level: Level };
type Block = Pick<PathBlockOf<'handwrite'>, 'levels' | 'chars'>;

/**
 * Needs both the outlines and the medians; with either one empty, the character is only shown.
 */
const hasStrokes = (char: HandwriteChar) => char.strokes.length > 0 && char.medians.length > 0;

export function levelsOf(block: Pick<Block, 'levels'>): readonly Level[] {
  // Filtering the fixed list sorts and removes duplicates: [4, 1, 4, 2] becomes [1, 2, 4]. If no
  // known level is left, the first three are used.
  const levels = ([1, 2, 3, 4] as const).filter((level) => block.levels.includes(level));
  return levels.length > 0 ? levels : [1, 2, 3];
}

export function planSteps(block: Block) {
  const chars = block.chars.slice(0, MAX_CHARS);
  const levels = levelsOf(block);
  const steps = chars.flatMap((one, char): HandwriteStep[] =>
    hasStrokes(one) ? levels.map((level) => ({ char, level })) : [{ char, level: 0 }],
  );
  return { chars, steps };
}

/** Where the next character begins; past the last step when there is none. */
export function nextCharStep(steps: readonly HandwriteStep[], index: number): number {
  // Compares places, not characters, so the same character twice in a row still counts as two.
  // With places 0, 0, 0, 1, index 1 leads to 3.
  const next = steps.findIndex((step, place) => place > index && step.char !== steps[index]?.char);
  return next < 0 ? steps.length : next;
}

export function entryOf(
  char: HandwriteChar,
  level: Level,
  pad: PadState | null,
  ms: number,
  skipped = false,
): LevelEntry {
  // A step without a pad gets zeros. `ms` is made whole and not negative, since stored progress
  // with any other value would be rejected.
  return {
    c: char.c,
    level,
    strokes: pad ? strokesDone(pad) : 0,
    mistakes: pad?.mistakes ?? 0,
    orderErrors: pad?.orderErrors ?? 0,
    hints: pad?.hints ?? 0,
    skipped,
    ms: Math.max(0, Math.round(ms)),
  };
}

/**
 * Below level 3, or for a character whose order isn't checked, a stroke out of turn is not refused
 * for its order.
 */
export const strictOrderFor = (tolerance: HandwriteTolerance, char: HandwriteChar, level: Level) =>
  level >= 3 && tolerance.order === 'strict' && char.orderChecked;
