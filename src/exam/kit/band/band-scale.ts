import type { TFunction } from 'i18next';
import { formatDecimal } from '@/core/formatters';
import { clamp } from '@/core/numbers';
import { ownMember } from '@/core/own-member';
import type { BandEstimate, ExamGoal, ExamHome, ExamProfile } from '@/services/http/exam/exam.records';

// Each rule takes the profile as an argument. The React compiler remembers a call by its arguments, so one that read
// the store by itself would go on showing the default scale after the exam's own has come.

/** The graded questions after which a skill counts as measured. */
export const BAND_MIN_SAMPLES = 20;
export const DEFAULT_MINUTES_PER_DAY = 30;

/** A band, or an open end of the scale such as "below_2" and "8_plus". */
export type DeclaredBand = ExamProfile['declaredBands'][number];
export type FloorStatus = 'above' | 'below' | null;
type HubState = 'unmeasured' | 'measured' | 'declared';

const BELOW = /^below_(\d+(?:\.\d+)?)$/;
const PLUS = /^(\d+(?:\.\d+)?)_plus$/;

const fixed = (value: number, decimals: number, language: string) =>
  formatDecimal(value.toFixed(clamp(decimals, 0, 100)), language);

export function formatBand(band: number, language: string, profile: ExamProfile): string {
  const name = Number.isInteger(band) ? ownMember(profile.levelNames, String(band)) : undefined;
  return name || fixed(band, profile.scale.decimals, language);
}

/** A band with its bound, where the test was too easy or too hard to tell more. */
export function formatBandMark(
  band: number,
  capped: boolean,
  language: string,
  t: TFunction,
  floored: boolean,
  profile: ExamProfile,
): string {
  const text = formatBand(band, language, profile);
  if (capped) return t('exam.band.atLeast', { band: text });
  return floored ? t('exam.band.atMost', { band: text }) : text;
}

export function formatCriterion(score: number, language: string, skill: 'writing' | 'speaking', profile: ExamProfile) {
  if (!profile.criteriaScale?.[skill]) return formatBand(score, language, profile);
  return formatDecimal(Math.round(score * 10) / 10, language);
}

export const formatScore = (score: number, language: string, profile: ExamProfile) =>
  fixed(score, profile.scoreScale.decimals, language);

export const percent = ({ correct, total }: { correct: number; total: number }) =>
  total > 0 ? Math.round((correct * 100) / total) : 0;

export const targetBandsOf = (profile: ExamProfile) => profile.targetBands;
export const declaredBandsOf = (profile: ExamProfile) => profile.declaredBands;

export const isDeclaredBelow = (value: DeclaredBand | null) => typeof value === 'string' && BELOW.test(value);

/** A little above the middle of the scale. */
export function defaultDeclared({ declaredBands }: ExamProfile): DeclaredBand {
  const numbers = declaredBands.filter((value) => typeof value === 'number');
  return numbers[Math.round((numbers.length - 1) * 0.55)] ?? declaredBands[0] ?? 0;
}

export function declaredLabel(value: DeclaredBand, language: string, t: TFunction, profile: ExamProfile): string {
  if (typeof value === 'number') return formatBand(value, language, profile);
  const below = BELOW.exec(value)?.[1];
  if (below) return t('exam.start.under', { band: formatBand(Number(below), language, profile) });
  const plus = PLUS.exec(value)?.[1];
  return plus ? t('exam.start.over', { band: formatBand(Number(plus), language, profile) }) : value;
}

export function floorsFor(target: number, { targetBands }: ExamProfile): number[] {
  const highest = Math.max(...targetBands);
  return targetBands.filter((band) => band <= target && band < highest);
}

/** Null also where the band is only a bound, and the true one may lie on the other side of the floor. */
export function floorStatus(
  band: number | null,
  goal: Pick<ExamGoal, 'floor'> | null | undefined,
  capped = false,
  floored = false,
): FloorStatus {
  const floor = goal?.floor ?? null;
  if (band === null || floor === null) return null;
  if (band >= floor) return floored ? null : 'above';
  return capped ? null : 'below';
}

/** "Under 2" is stored as a number too, but the learner never claimed that number. */
export function shownBand({ band, source }: Pick<BandEstimate, 'band' | 'source'>, profile: ExamProfile) {
  const isOffScale = source === 'declared' && band !== null && band < Math.min(...profile.targetBands);
  return isOffScale ? null : band;
}

export function hubState({ overall }: Pick<ExamHome['bands'], 'overall'>, profile: ExamProfile): HubState {
  if (shownBand(overall, profile) === null) return 'unmeasured';
  return overall.source === 'declared' ? 'declared' : 'measured';
}

const rulerOf = ({ scale: { min, max } }: ExamProfile) => ({ min, max });

/** From 0 to 100. */
export function rulerPosition(band: number, profile: ExamProfile): number {
  const { min, max } = rulerOf(profile);
  return max > min ? ((clamp(band, min, max) - min) / (max - min)) * 100 : 0;
}

export function rulerTicks(profile: ExamProfile): number[] {
  const { min, max } = rulerOf(profile);
  const first = Math.ceil(min);
  return Array.from({ length: Math.max(1, Math.floor(max) - first + 1) }, (_, index) => first + index);
}
