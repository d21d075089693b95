import type { CefrLevel } from '@/services';
import type { PlacementRun } from '@/services/http/placement/placement.records';
import { SKIPPED_RUN } from '@/services/mock/placement/data';
import { chartBars, withRises } from './runs';

const skipped: PlacementRun = { ...SKIPPED_RUN, id: 'r', at: '', level: null };
const run = (speaking: CefrLevel | null, listening: CefrLevel | null = null): PlacementRun => ({
  ...skipped,
  kind: 'retake',
  speaking,
  listening,
});

it('compares each run with the measured one before it', () => {
  const runs = [run('A2'), run('B1', 'A1'), run('B1'), run(null, 'A2'), skipped, run(null), run('A1')];
  expect(withRises(runs).map(({ roseTo }) => roseTo)).toEqual([null, null, 'B1', 'A2', null, null, null]);
});

it('draws the measured runs from the oldest to the newest', () => {
  expect(chartBars([run('C1'), skipped, run('Pre-A1')])).toEqual([
    { level: 'Pre-A1', x: 61, y: 100, width: 36, height: 20 },
    { level: 'C1', x: 203, y: 0, width: 36, height: 120 },
  ]);
});

it('draws the newest of more runs than fit', () => {
  const bars = chartBars([run('B2'), ...Array.from({ length: 40 }, () => run('A1'))]);
  expect([bars.length, bars.at(-1)?.level]).toEqual([10, 'B2']);
  expect(bars[0]?.width).toBeCloseTo(16.4);
});

it.each([
  ['A1', 9],
  ['Pre-A1', 4],
] as const)('leaves the labels of %s their room on a narrow phone', (level, count) => {
  expect(
    chartBars(
      Array.from({ length: 12 }, () => run(level)),
      224,
    ),
  ).toHaveLength(count);
});
