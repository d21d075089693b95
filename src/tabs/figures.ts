import type { TextStyle } from 'react-native';

export const TABULAR: TextStyle = { fontVariant: ['tabular-nums'] };

/** Stands where a level or a date is missing. */
export const MISSING = '—';

const WEEK_MS = 604_800_000;

/** Whole weeks from one date text to another; a date without a time is read as midnight in UTC. */
export const weeksBetween = (from: string, to: string) => Math.round((Date.parse(to) - Date.parse(from)) / WEEK_MS);
