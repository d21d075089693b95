/*
 * Reads the learner's profile and weekly goal from the gateway and infers their types.
 */
import * as v from 'valibot';
import { cefr } from '../transport/core.records';
import { absentAs, amount, count, wholeNumber, wireRecord } from '../transport/wire';

/**
 * The news setting takes two steps: `wireRecord` gives `marketingEmails`, then the transform
 * renames it to `newsEmails`. Only an absent setting counts as false; null is refused.
 * `settingsBody` in the profile client does the reverse renaming.
 */
export const meResponse = v.pipe(
  wireRecord({
    name: v.string(),
    email: v.string(),
    listening: cefr,
    speaking: cefr,
    sound_map: v.object({ good: v.number(), bad: v.number(), total: v.number() }),
    marketing_emails: absentAs(v.boolean(), false),
  }),
  v.transform(({ marketingEmails, ...profile }) => ({ ...profile, newsEmails: marketingEmails })),
);
export type Profile = v.InferOutput<typeof meResponse>;

/** The learner's weekly goal of minutes spoken; `minutes` is null without one. */
export const weeklyGoalResponse = wireRecord({
  minutes: v.nullable(wholeNumber(1)),
  done_minutes: amount,
  week_start: v.string(),
  days: v.pipe(v.array(amount), v.length(7)),
  days_left: wholeNumber(1, 7),
  spoke_today: v.boolean(),
  streak_weeks: count,
});
export type WeeklyGoal = v.InferOutput<typeof weeklyGoalResponse>;
