/*
 * Checks the rules that write, offer, compare and place bands, against the default profile and
 * variations of it. The variations change single fields, so each case shows what one setting does.
 */
import { i18n } from '@/core/i18n';
import { DEFAULT_EXAM_PROFILE as BANDS, type BandEstimate, type ExamProfile } from '@/services/http/exam/exam.records';
import { variantName } from '../exam-labels';
import {
  declaredLabel,
  defaultDeclared,
  floorStatus,
  floorsFor,
  formatBand,
  formatBandMark,
  formatCriterion,
  hubState,
  percent,
  rulerPosition,
  rulerTicks,
} from './band-scale';

const t = i18n.getFixedT('en');
const scaled = (scale: Partial<ExamProfile['scale']>) => ({ ...BANDS, scale: { ...BANDS.scale, ...scale } });
/**
 * Only band 3 has a name, and only writing has a criteria scale, so each rule can be seen with its
 * setting and without it.
 */
const LEVELS: ExamProfile = {
  ...BANDS,
  levelNames: { 3: 'Middle' },
  criteriaScale: { writing: { min: 0, max: 10, step: 1 }, speaking: null },
};

// Names are looked up for whole bands only: 3 is 'Middle', 3.5 stays a number. Decimals of -1 are
// raised to 0, since `toFixed` throws on a negative count.
it.each([
  [6.25, 'en', '6.3', BANDS],
  [7, 'vi', '7,0', BANDS],
  // Stored as a little less than it is written.
  [1.45, 'en', '1.4', BANDS],
  [6.5, 'en', '7', scaled({ decimals: 0 })],
  [6.5, 'en', '7', scaled({ decimals: -1 })],
  [3, 'vi', 'Middle', LEVELS],
  [3.5, 'vi', '3,5', LEVELS],
])('writes the band %s in %s as %s', (band, language, text, profile) => {
  expect(formatBand(band, language, profile)).toBe(text);
});

it('writes bounds, criteria, open ends and variants', () => {
  // Both bounds are set here, and capped wins.
  expect(formatBandMark(3, true, 'en', t, true, LEVELS)).toBe('Middle+');
  expect(formatBandMark(4, false, 'en', t, true, LEVELS)).toBe('up to 4.0');
  // With a criteria scale a score is rounded to a tenth and a whole one stays bare; without it, as
  // for speaking below, it is written like a band.
  expect([6, 6.25].map((score) => formatCriterion(score, 'vi', 'writing', LEVELS))).toEqual(['6', '6,3']);
  expect(formatCriterion(6, 'en', 'speaking', LEVELS)).toBe('6.0');
  const declared = ['below_2', '8_plus', 'other', 5].map((value) => declaredLabel(value, 'en', t, BANDS));
  expect(declared).toEqual(['Under 2.0', '8.0+', 'other', '5.0']);
  const variants = [variantName(t, 'x', 3), variantName(t, 'general_training'), variantName(t, 'constructor')];
  expect(variants).toEqual(['Level 3', 'General Training', 'constructor']);
  expect([percent({ correct: 1, total: 8 }), percent({ correct: 0, total: 0 })]).toEqual([13, 0]);
});

it('offers a band to declare and floors below the top of the scale', () => {
  const lists = [BANDS.declaredBands, ['below_2', '8_plus'], []];
  // Without any number to choose from, the first open end is taken, and 0 when the list is empty.
  expect(lists.map((declaredBands) => defaultDeclared({ ...BANDS, declaredBands }))).toEqual([5, 'below_2', 0]);
  expect([6.5, 8.5].map((target) => floorsFor(target, BANDS).at(-1))).toEqual([6.5, 8]);
});

// A capped band may really be higher and a floored one lower. So a capped 5.5 might still reach 6
// and gets no verdict, while a capped 6 is above for certain.
it.each([
  [6, false, false, 'above'],
  [6, true, false, 'above'],
  [6, false, true, null],
  [5.5, false, true, 'below'],
  [5.5, true, false, null],
  [null, false, false, null],
])('holds %s (capped %s, floored %s) against a floor of 6: %s', (band, capped, floored, status) => {
  expect(floorStatus(band, { floor: 6 }, capped, floored)).toBe(status);
});

// A declared 1.5 lies under the lowest target band and counts as no band. The same 1.5 from
// another source stands.
it.each([
  [1.5, 'declared', 'unmeasured'],
  [2, 'declared', 'declared'],
  [1.5, null, 'measured'],
  [null, 'measured', 'unmeasured'],
])('takes an overall band of %s, %s, as %s', (band, source, state) => {
  expect(hubState({ overall: { band, source } as BandEstimate }, BANDS)).toBe(state);
});

it('keeps every mark on the ruler, whatever the scale', () => {
  expect([1, 5.5, 9.5].map((band) => rulerPosition(band, BANDS))).toEqual([0, 50, 100]);
  // A scale without width would divide by zero.
  expect(rulerPosition(3, scaled({ min: 3, max: 3 }))).toBe(0);
  expect(rulerTicks(BANDS)).toEqual([2, 3, 4, 5, 6, 7, 8, 9]);
  // No whole number lies between 2.2 and 2.8; the list still keeps one tick, 2.2 rounded up.
  expect(rulerTicks(scaled({ min: 2.2, max: 2.8 }))).toEqual([3]);
});
