import { CEFR_LEVELS, type CefrLevel } from '@/services';
import type { PlacementRun } from '@/services/http/placement/placement.records';

const MOST_BARS = 10;
/** What a bar's label needs, in points, with a gap to the next. */
const labelWidth = (level: CefrLevel) => (level === 'Pre-A1' ? 46 : 24);

export const CHART = { width: 300, height: 140, baseline: 120, band: 20, margin: 8 } as const;

const rankOf = (level: CefrLevel) => CEFR_LEVELS.indexOf(level);
const measuredLevel = (run: PlacementRun) => (run.kind === 'skipped' ? null : (run.speaking ?? run.listening));

/** Each run, newest first, with the level to which it rose above the measured run before it. */
export function withRises(runs: readonly PlacementRun[]): { run: PlacementRun; roseTo: CefrLevel | null }[] {
  let before: CefrLevel | null = null;
  return [...runs]
    .reverse()
    .map((run) => {
      const level = measuredLevel(run);
      const roseTo = level && before && rankOf(level) > rankOf(before) ? level : null;
      before = level ?? before;
      return { run, roseTo };
    })
    .reverse();
}

/** The bars of the newest measured runs, oldest first, in the units of `CHART`: as many as have `room` for their labels. */
export function chartBars(runs: readonly PlacementRun[], room = Number.POSITIVE_INFINITY) {
  const levels = runs
    .flatMap((run) => measuredLevel(run) ?? [])
    .slice(0, MOST_BARS)
    .filter((_, place, all) => (place + 1) * Math.max(...all.slice(0, place + 1).map(labelWidth)) <= room)
    .reverse();
  const slot = (CHART.width - 2 * CHART.margin) / levels.length;
  const width = Math.min(36, slot - 12);
  return levels.map((level, place) => {
    const height = CHART.band * (rankOf(level) + 1);
    return { level, x: CHART.margin + place * slot + (slot - width) / 2, y: CHART.baseline - height, width, height };
  });
}
export type Bar = ReturnType<typeof chartBars>[number];
