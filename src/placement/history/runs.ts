import { CEFR_LEVELS, type CefrLevel } from '@/services';
import type { PlacementRun } from '@/services/http/placement/placement.records';

const MOST_BARS = 10;
/** What a bar's label needs, in points, with a gap to the next. */
const labelWidth = (level: CefrLevel) => (level === 'Pre-A1' ? 46 : 24);

export const CHART = { width: 300, height: 140, baseline: 120, band: 20, margin: 8 } as const;

const rankOf = (level: CefrLevel) => CEFR_LEVELS.indexOf(level);

/** Each run, newest first, with the level to which it rose above the last one that measured the same skill. */
export function withRises(runs: readonly PlacementRun[]): { run: PlacementRun; roseTo: CefrLevel | null }[] {
  const before = new Map<'speaking' | 'listening', CefrLevel>();
  return [...runs]
    .reverse()
    .map((run) => {
      if (run.kind === 'skipped') return { run, roseTo: null };
      const { speaking, listening } = run;
      const level = speaking ?? listening;
      const last = before.get(speaking ? 'speaking' : 'listening');
      if (speaking) before.set('speaking', speaking);
      if (listening) before.set('listening', listening);
      return { run, roseTo: level && last && rankOf(level) > rankOf(last) ? level : null };
    })
    .reverse();
}

/** The speaking levels of the newest runs that measured it, oldest first, in the units of `CHART`: as many as have `room` for their labels. */
export function chartBars(runs: readonly PlacementRun[], room = Number.POSITIVE_INFINITY) {
  const levels = runs
    .flatMap(({ kind, speaking }) => (kind !== 'skipped' && speaking) || [])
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
