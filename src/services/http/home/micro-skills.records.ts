/*
 * Validates the skill map that the server sends and derives the app's types from the same schemas,
 * so the two can't drift apart. wireRecord renames snake_case members, so minutes_week becomes
 * minutesWeek. Members under absentAs or orNull may be missing and get a default or null, while a
 * required member that is missing fails the whole answer.
 */
import * as v from 'valibot';
import { microDomain, microStatus, pathCefr, pathExam, pathSkill, scaleScore } from '../path/path-shared.records';
import { absentAs, amount, count, filledText, orNull, ratio, textOrNull, wireRecord } from '../transport/wire';

const minutes = absentAs(amount, 0);
/**
 * The digits must be padded: 2026-03-02 passes and 2026-3-02 doesn't. Fixed widths also make the
 * strings sort by date.
 */
const week = v.pipe(v.string(), v.regex(/^\d{4}-\d{2}-\d{2}$/));

/**
 * A plain object will do because no member name here has an underscore; one that had would keep
 * it.
 */
const microSkill = v.object({
  id: filledText,
  domain: microDomain,
  stage: v.string(),
  title: v.string(),
  status: microStatus,
  mastery: ratio,
  attempts: count,
  /** It belongs to the path's exam branch. */
  exam: absentAs(v.boolean(), false),
});
export type MicroSkill = v.InferOutput<typeof microSkill>;

export const skillMapResponse = wireRecord({
  target: v.string(),
  stage: filledText,
  exam: orNull(pathExam),
  skills: v.array(
    wireRecord({ id: pathSkill, cefr: orNull(pathCefr), score: orNull(scaleScore), minutes_week: minutes }),
  ),
  overall: orNull(scaleScore),
  stage_progress: wireRecord({
    solid: count,
    total: count,
    ratio,
    pass_ratio: ratio,
    final_check: orNull(v.object({ id: filledText, passed: v.boolean() })),
  }),
  micro_skills: v.array(microSkill),
  /** Ids, weakest first. */
  weakest: absentAs(v.array(v.string()), []),
  updated_at: textOrNull,
  history: absentAs(
    v.array(
      v.object({
        week,
        overall: orNull(scaleScore),
        skills: absentAs(v.record(pathSkill, v.object({ cefr: orNull(pathCefr), score: orNull(scaleScore) })), {}),
        solid: absentAs(count, 0),
        total: absentAs(count, 0),
        source: v.picklist(['weekly', 'check']),
      }),
    ),
    [],
  ),
  minutes_weeks: absentAs(
    v.array(v.object({ week, listening: minutes, speaking: minutes, reading: minutes, writing: minutes })),
    [],
  ),
  to_next_stage: orNull(wireRecord({ solid_needed: count, stage: textOrNull })),
});
export type SkillMap = v.InferOutput<typeof skillMapResponse>;
export type SkillSnapshot = SkillMap['history'][number];
/**
 * Taken from the parsed output, hence the camelCase key.
 */
export type SkillMinutes = SkillMap['minutesWeeks'][number];
