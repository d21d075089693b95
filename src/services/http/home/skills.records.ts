import * as v from 'valibot';
import { cefr } from '../transport/core.records';
import { amount, count, wireRecord } from '../transport/wire';

const score = v.pipe(v.number(), v.minValue(0), v.maxValue(100));

const skill = wireRecord({
  id: v.picklist(['listening', 'speaking', 'pronunciation', 'vocabulary', 'fluency']),
  /** Null until it has been measured. */
  cefr: v.nullable(cefr),
  score: v.nullable(score),
  trend: v.nullable(v.picklist(['up', 'flat', 'down'])),
  /** Lowest and highest likely score. */
  range: v.nullable(v.strictTuple([score, score])),
  /** The level that the learner is close to. */
  near: v.nullable(cefr),
  samples: count,
  /** Words known, or words per minute. */
  value: v.nullable(amount),
  unit: v.nullable(v.picklist(['words', 'wpm'])),
  measured_at: v.nullable(v.string()),
});
export type SkillsBoardEntry = v.InferOutput<typeof skill>;

export const skillsResponse = wireRecord({
  target: v.string(),
  skills: v.array(skill),
  history: v.array(v.object({ at: v.nullable(v.string()), listening: v.nullable(cefr), speaking: v.nullable(cefr) })),
  updated_at: v.nullable(v.string()),
});
export type SkillsBoard = v.InferOutput<typeof skillsResponse>;
