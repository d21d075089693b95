import * as v from 'valibot';
import { amount, count, wholeNumber, wireRecord } from './wire';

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
