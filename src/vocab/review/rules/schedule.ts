/*
 * Words the time until the next review and turns the result of a spoken answer into a rating.
 */
import type { TFunction } from 'i18next';
import type { WordSayResult } from '@/services/http/vocabulary/vocab.records';
import type { ReviewRating } from '@/services/http/vocabulary/vocab.types';
import { overallLevel } from '../../kit/overall-level';

const MINUTE = 60;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/**
 * The limits are tested from the shortest up. Days start at 1.5 and months at 1.5, so both round
 * to at least 2.
 */
export function formatInterval(seconds: number, t: TFunction): string {
  // At least 1, so 20 seconds read as one minute and not as none.
  const inUnits = (unit: number) => ({ count: Math.max(1, Math.round(seconds / unit)) });
  if (seconds < HOUR) return t('review.in.minutes', inUnits(MINUTE));
  if (seconds < 18 * HOUR) return t('review.in.hours', inUnits(HOUR));
  if (seconds < 36 * HOUR) return t('review.in.tomorrow');
  if (seconds < 45 * DAY) return t('review.in.days', inUnits(DAY));
  return t('review.in.months', inUnits(30 * DAY));
}

const RATINGS = { good: 'good', near: 'hard', bad: 'again' } as const;

/**
 * Wrong words mean `again`, however well they sounded; otherwise the overall level decides.
 */
export const sayRating = ({ match, result }: Pick<WordSayResult, 'match' | 'result'>): ReviewRating =>
  match === false ? 'again' : RATINGS[overallLevel(result)];
