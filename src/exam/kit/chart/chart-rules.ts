import { clamp } from '@/core/numbers';
import type { WritingChart } from '@/services/http/exam/exam-writing.records';

const HEIGHT = 190;
export const LABEL_SIZE = 10;
export const PLOT = { top: 14, end: 8, minStart: 34, height: 154, baseline: 168 };
/** Between the plot and the numbers of its axis. */
export const TICK_GAP = 6;
const BAR_GAP = 2;

/** The top of the axis: the next 1, 2 or 5 times a power of ten. */
export function niceMax(value: number): number {
  if (value <= 0) return 1;
  const power = 10 ** Math.floor(Math.log10(value));
  return ([1, 2, 5].find((factor) => factor * power >= value) ?? 10) * power;
}

function tickText(value: number, max: number): string {
  // On so short an axis one decimal would give two lines the same number.
  if (max < 1) return String(Number(value.toPrecision(3)));
  return Number.isInteger(value) ? String(value) : value.toFixed(1);
}

/** An estimate, since a drawing's text can't be measured. Han, kana and hangul are as wide as they are high. */
const widthOf = (label: string) =>
  [...label].reduce((sum, sign) => sum + LABEL_SIZE * (sign >= '\u2e80' ? 1 : 0.56), 0);

/** Names that would run into one another are turned: aslant where there is room for that, else upright. */
function nameLayout(names: readonly string[], band: number, x: (category: number) => number) {
  const widest = Math.max(0, ...names.map(widthOf));
  if (widest <= band - 2) return { nameAngle: 0, height: HEIGHT };
  const canSlant = band >= 1.4 * LABEL_SIZE && names.every((name, at) => widthOf(name) * Math.SQRT1_2 <= x(at));
  const depth = canSlant ? widest * Math.SQRT1_2 : widest;
  return { nameAngle: canSlant ? -45 : -90, height: HEIGHT + Math.max(0, Math.ceil(depth) - LABEL_SIZE) };
}

/** All that the chart shows, for a screen reader. */
export function chartSummary({ title, unit, categories, series }: WritingChart): string {
  const lines = series.map(
    ({ name, values }) => `${name}: ${categories.map((category, at) => `${category} ${values[at] ?? ''}`).join(', ')}`,
  );
  return [title, unit, ...lines].filter(Boolean).join('. ');
}

/** Where things stand in a drawing of this width. */
export function chartLayout({ categories, series }: WritingChart, width: number) {
  const max = niceMax(Math.max(0, ...series.flatMap(({ values }) => values)));
  const ticks = [0, 1, 2, 3, 4].map((step) => (max * step) / 4).map((value) => ({ value, text: tickText(value, max) }));
  const start = Math.max(PLOT.minStart, ...ticks.map(({ text }) => Math.ceil(widthOf(text)) + TICK_GAP));
  const band = (width - start - PLOT.end) / Math.max(1, categories.length);
  const count = Math.max(1, series.length);
  const gaps = BAR_GAP * (count - 1);
  const barWidth = clamp((band * 0.72 - gaps) / count, 3, 20);
  const x = (category: number) => start + band * (category + 0.5);

  return {
    ...nameLayout(categories, band, x),
    start,
    ticks,
    x,
    y: (value: number) => PLOT.top + PLOT.height * (1 - value / max),
    bar(seriesIndex: number, category: number, value: number) {
      const height = Math.max(1, (PLOT.height * value) / max);
      const left = x(category) - (barWidth * count + gaps) / 2 + seriesIndex * (barWidth + BAR_GAP);
      return { x: left, y: PLOT.baseline - height, width: barWidth, height, rx: Math.min(4, barWidth / 2) };
    },
  };
}
