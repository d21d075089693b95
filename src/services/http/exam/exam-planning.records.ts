import * as v from 'valibot';
import {
  absentAs,
  absentOrNullAs,
  filledText,
  numberOrNull,
  onlyMember,
  orNothing,
  textOrNull,
  wireRecord,
} from '../transport/wire';
import { examSkill } from './exam.records';

const textOrNumber = v.union([v.string(), v.number()]);

/** Yes and no become 1 and 0: the texts that these values fill in take words and numbers only. */
const reasonParam = v.pipe(
  v.union([v.string(), v.number(), v.boolean()]),
  v.transform((value) => (typeof value === 'boolean' ? Number(value) : value)),
);

export const readinessResponse = wireRecord({
  ready: v.boolean(),
  reasons: v.array(wireRecord({ code: v.string(), params: absentOrNullAs(v.record(v.string(), reasonParam), {}) })),
  target_band: numberOrNull,
  variant: textOrNull,
  /** How many of the latest full mock tests must reach the target. */
  required_mocks: v.number(),
  /** How far below the target one skill may be. */
  skill_gap: v.number(),
  mocks: v.array(
    wireRecord({
      attempt_id: v.string(),
      item_id: v.string(),
      finished_at: textOrNull,
      overall: numberOrNull,
      skills: v.record(v.string(), v.nullable(v.number())),
    }),
  ),
});
export type ExamReadiness = v.InferOutput<typeof readinessResponse>;

/** What the learner got in the real exam, entered by hand. */
const realScore = wireRecord({
  id: v.string(),
  variant: v.string(),
  taken_on: v.string(),
  bands: v.record(v.string(), v.number()),
  overall: numberOrNull,
});
export type RealScore = v.InferOutput<typeof realScore>;

export const realScoresResponse = wireRecord({
  scores: v.array(realScore),
  scale: wireRecord({ min: v.number(), max: v.number(), step: v.number() }),
  skills: v.array(examSkill),
  variants: v.array(v.string()),
  /** The most scores that can be kept. */
  max: v.number(),
});
export type RealScoreList = v.InferOutput<typeof realScoresResponse>;

export const realScoreAdded = orNothing(onlyMember('score', realScore));

/** A line that explains a plan: the code of its text, and what fills it in. */
export const weekReason = wireRecord({
  code: filledText,
  params: absentAs(
    v.pipe(
      v.record(v.string(), v.nullable(textOrNumber)),
      v.transform((params) => {
        const given: Record<string, string | number> = {};
        for (const [name, value] of Object.entries(params)) if (value !== null) given[name] = value;
        return given;
      }),
    ),
    {},
  ),
});
export type WeekReason = v.InferOutput<typeof weekReason>;

export const weekPlanResponse = wireRecord({
  week_of: v.string(),
  step: v.nullable(wireRecord({ id: v.string(), from: v.number(), to: v.number() })),
  minutes_per_day: v.number(),
  budget_minutes: v.number(),
  focus_skill: v.nullable(examSkill),
  items: v.array(
    wireRecord({
      item_id: v.string(),
      skill: examSkill,
      title: v.string(),
      minutes: v.number(),
      step: v.string(),
      done: v.boolean(),
      reason: weekReason,
    }),
  ),
  changes: v.array(weekReason),
  mock: v.nullable(
    wireRecord({
      item_id: v.string(),
      title: v.string(),
      minutes: v.number(),
      state: v.picklist(['in_progress', 'unseen', 'all_seen']),
      unseen: v.number(),
      last_attempt_id: v.nullable(v.string()),
    }),
  ),
});
export type ExamWeekPlan = v.InferOutput<typeof weekPlanResponse>;

export type NewRealScore = Omit<RealScore, 'id'>;
