/*
 * Describes the languages that a learner studies and those on offer, and infers the app's types
 * from the same schemas. Members arrive in snake_case and are read in camelCase. A broken flag is
 * given up quietly, while a bad language code or status fails the whole list.
 */
import * as v from 'valibot';
import { cefr, flagShapes, languageCode, learnerLevel } from '../transport/core.records';
import { absentAs, brokenAs, count, orNull, textOrNull, wireRecord } from '../transport/wire';

/** A target language that the learner studies. */
export const enrollmentResponse = wireRecord({
  target: languageCode,
  self_report: v.nullable(learnerLevel),
  track: v.nullable(v.picklist(['foundation', 'core'])),
  vocab_tier: count,
  listening: cefr,
  speaking: cefr,
  placement_at: v.nullable(v.string()),
  vocab_size_est: v.nullable(v.number()),
});
export type Enrollment = v.InferOutput<typeof enrollmentResponse>;

const name = orNull(v.pipe(v.string(), v.maxLength(60)));
const status = v.picklist(['open', 'soon']);
/**
 * The flag must have an area: a view box of [0, 2] has no width, so the flag becomes null and its
 * language stays on offer.
 */
const flag = brokenAs(
  v.pipe(
    flagShapes,
    v.check(({ viewBox: [width, height] }) => width > 0 && height > 0, 'an empty view box'),
  ),
  null,
);

const targetOption = wireRecord({
  target: languageCode,
  name,
  status,
  accent: textOrNull,
  flag,
});
export type TargetOption = v.InferOutput<typeof targetOption>;

const l1Option = wireRecord({ l1: languageCode, name, status, flag });
export type L1Option = v.InferOutput<typeof l1Option>;

export const enrollmentListResponse = wireRecord({
  items: v.array(enrollmentResponse),
  available: v.array(targetOption),
  l1_options: absentAs(v.array(l1Option), []),
});
export type EnrollmentList = v.InferOutput<typeof enrollmentListResponse>;
