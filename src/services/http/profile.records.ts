import * as v from 'valibot';
import { wholeNumber, wireRecord } from './wire';

const minutes = v.pipe(v.number(), v.minValue(0));

/** The learner's weekly goal of minutes spoken; `minutes` is null without one. */
export const weeklyGoalResponse = wireRecord({
  minutes: v.nullable(wholeNumber(1)),
  done_minutes: minutes,
  week_start: v.string(),
  days: v.pipe(v.array(minutes), v.length(7)),
  days_left: wholeNumber(1, 7),
  spoke_today: v.boolean(),
  streak_weeks: wholeNumber(0),
});
export type WeeklyGoal = v.InferOutput<typeof weeklyGoalResponse>;
