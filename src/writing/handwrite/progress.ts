import * as v from 'valibot';
import type { PathBlockOf } from '@/services/http/path/blocks.records';
import { type LevelEntry, levelsOf, planSteps } from './plan';

/** How far an attempt has come: the next step, and an entry for each that was worth one. */
export type Progress = { index: number; entries: readonly LevelEntry[] };

export const FROM_THE_BEGINNING: Progress = { index: 0, entries: [] };

const count = v.pipe(v.number(), v.integer(), v.minValue(0));
const progress = v.object({
  index: count,
  entries: v.array(
    v.object({
      c: v.string(),
      level: v.picklist([1, 2, 3, 4]),
      strokes: count,
      mistakes: count,
      orderErrors: count,
      hints: count,
      skipped: v.boolean(),
      ms: count,
    }),
  ),
});

/** Entries for characters or levels that the block no longer has would have the gateway refuse them all. */
export function restoreProgress(block: PathBlockOf<'handwrite'>, stored: unknown): Progress {
  const { chars, steps } = planSteps(block);
  const read = v.safeParse(progress, stored);
  const isOfBlock =
    read.success &&
    read.output.index <= steps.length &&
    read.output.entries.every(({ c, level }) => chars.some((char) => char.c === c) && levelsOf(block).includes(level));
  return isOfBlock ? read.output : FROM_THE_BEGINNING;
}
