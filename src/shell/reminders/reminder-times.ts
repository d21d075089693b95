import type { WeeklyGoal } from '@/services/http/account/profile.records';

type Clock = { hour: number; minute: number };

const DAYS = 7;
const SUMMARY_HOUR = 19;

/** "07:05" and "7:05" as hour and minute; anything else means eight in the evening. */
export function readClock(text: string): Clock {
  const [, hour, minute] = /^(\d{1,2}):(\d{2})$/.exec(text)?.map(Number) ?? [];
  const isClock = hour !== undefined && minute !== undefined && hour < 24 && minute < 60;
  return isClock ? { hour, minute } : { hour: 20, minute: 0 };
}

/** The clock time on the calendar day that many days later; a day with 23 or 25 hours keeps it. */
const onDay = (from: Date, days: number, { hour, minute }: Clock) =>
  new Date(from.getFullYear(), from.getMonth(), from.getDate() + days, hour, minute);

/** One reminder a day for a week; none today when there is nothing left to remind of. */
export function dailyTimes(goal: WeeklyGoal, now: Date, clock: Clock): Date[] {
  if (!goal.minutes) return [];
  const isDoneToday = goal.spokeToday || goal.doneMinutes >= goal.minutes;
  const times = Array.from({ length: DAYS }, (_day, days) => onDay(now, days, clock));
  return times.filter((time, days) => days > 0 || (!isDoneToday && time > now));
}

/** The next Sunday evening that is still to come. */
export function summaryTime(now: Date): Date {
  const clock = { hour: SUMMARY_HOUR, minute: 0 };
  const days = (DAYS - now.getDay()) % DAYS;
  const time = onDay(now, days, clock);
  return time > now ? time : onDay(now, days + DAYS, clock);
}
