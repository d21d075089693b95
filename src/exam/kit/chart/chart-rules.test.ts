/*
 * Checks the chart's arithmetic without drawing anything: the axis top, its numbers, the turning
 * of names, the places of bars and the spoken summary. The expected figures follow from the label
 * size, margins and width estimate in the rules, so a change to one of those moves them.
 */
import { chartLayout, chartSummary, niceMax } from './chart-rules';

const chart = (...series: number[][]) => ({
  kind: 'bar',
  title: 'Visitors',
  unit: '',
  categories: ['Jan', 'Feb'],
  series: series.map((values, index) => ({ name: `${2019 + index}`, values })),
});

it('ends the axis on a round number', () => {
  expect([0, -5, 7, 10, 43, 101, 0.3, 1500].map(niceMax)).toEqual([1, 1, 10, 10, 50, 200, 0.5, 2000]);
});

// For 180,000 the top is 200,000, whose six digits are estimated at 33.6 wide; rounded up to 34
// plus a gap of 6, that pushes the start from 34 to 40.
it.each([
  [43, '0 12.5 25 37.5 50', 34],
  [-3, '0 0.3 0.5 0.8 1', 34],
  [0.17, '0 0.05 0.1 0.15 0.2', 34],
  [180_000, '0 50000 100000 150000 200000', 40],
])('numbers the axis for %s with %s, and leaves the numbers room', (value, numbers, start) => {
  const layout = chartLayout(chart([value]), 300);
  expect([layout.ticks.map(({ text }) => text).join(' '), layout.start]).toEqual([numbers, start]);
});

// At 244 wide three categories get about 67 each. The tobacco name would reach about 91 to the
// left aslant, but its centre is only about 68 in, so it stands upright.
it.each([
  [['2000', '2010', '2020'], 0, 190],
  [['Japan', 'Western Europe', 'Brazil', 'India'], -45, 236],
  [['Food, drink and tobacco', 'Rent', 'Travel'], -90, 309],
])('keeps the names %j apart and whole', (categories, nameAngle, height) => {
  expect(chartLayout({ ...chart([1]), categories }, 244)).toMatchObject({ nameAngle, height });
});

// Each category is 100 wide here, so the bars reach their limit of 20 and stand 22 apart. A
// negative value still gets a bar 1 high.
it('stands the bars of a category side by side on the baseline', () => {
  const { bar } = chartLayout(chart([10, 5], [5, -1]), 242);
  expect(bar(0, 0, 10)).toMatchObject({ x: 63, y: 14, width: 20, height: 154 });
  expect(bar(1, 0, 5)).toMatchObject({ x: 85, y: 91, height: 77 });
  expect(bar(1, 1, -1)).toMatchObject({ x: 185, y: 167, height: 1 });
});

// The 9 has no category and is left out; a category without a value is still named. The empty unit
// adds no stray full stop.
it('tells a screen reader every value that has a category', () => {
  expect(chartSummary(chart([3, 0, 9], [4]))).toBe('Visitors. 2019: Jan 3, Feb 0. 2020: Jan 4, Feb ');
});
