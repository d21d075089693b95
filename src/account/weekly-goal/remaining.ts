import type { WeeklyGoal } from '@/services/http/account/profile.records';

/** Rounded down: "60 of 60" must not show before the goal is reached. */
export const minutesDone = ({ doneMinutes }: WeeklyGoal) => Math.floor(doneMinutes);

/** The whole minutes that are left this week, and for each of its days; null without a goal. */
export function remaining(goal: WeeklyGoal): { left: number; perDay: number } | null {
  if (goal.minutes === null) return null;
  const left = Math.max(0, goal.minutes - minutesDone(goal));
  return { left, perDay: Math.ceil(left / Math.max(1, goal.daysLeft)) };
}
