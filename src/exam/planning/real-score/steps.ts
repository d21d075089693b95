import { clamp } from '@/core/numbers';
import type { RealScoreList } from '@/services/http/exam/exam-planning.records';

// A day is a calendar day in UTC, written as "2026-03-31": the gateway judges "in the future" by that calendar.

export const dayOf = (time: number) => new Date(time).toISOString().slice(0, 10);

export const addDays = (day: string, days: number) => dayOf(Date.parse(day) + days * 86_400_000);

/** Keeps the day of the month, as far as the new month has it. */
export function addMonths(day: string, months: number): string {
  const date = new Date(day);
  const [year, month] = [date.getUTCFullYear(), date.getUTCMonth() + months];
  const length = new Date(Date.UTC(year, month + 1, 0)).getUTCDate();
  return dayOf(Date.UTC(year, month, Math.min(date.getUTCDate(), length)));
}

/** One step up or down the scale; the first press gives its middle. */
export function stepBand(value: number | null, direction: 1 | -1, { min, max, step }: RealScoreList['scale']): number {
  const aim = value === null ? (min + max) / 2 : value + direction * step;
  // Three steps of 0.1 are not quite 0.3.
  const onScale = Number((Math.round(aim / step) * step).toFixed(6));
  return clamp(onScale, min, max);
}
