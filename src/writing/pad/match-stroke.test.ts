/*
 * Pins down the line geometry and the stroke matching with small made-up lines, among them
 * horizontal bars whose distance is the difference of their heights. Several rows sit just on
 * either side of a limit, so a changed threshold shows up as a flipped result.
 */
import { frechet, type Polyline, resample } from './geometry';
import { matchStroke, scoreStroke } from './match-stroke';

const USUAL = { stroke: 0.5, order: 'lenient' } as const;
/**
 * Reads the values as x, y pairs: line(0, 0, 10, 0) is the two points (0, 0) and (10, 0).
 */
const line = (...values: number[]): Polyline =>
  values.flatMap((x, i) => (i % 2 ? [] : [[x, values[i + 1] ?? 0] as const]));
const bar = (y: number, from = 100, to = 900) => line(from, y, to, y);

it('spaces samples evenly around corners and over points that repeat', () => {
  // The line is 10 + 30 = 40 long, so five samples stand 10 apart and one lands on the corner.
  expect(resample(line(0, 0, 0, 0, 10, 0, 10, 0, 10, 30), 5)).toEqual(line(0, 0, 10, 0, 10, 10, 10, 20, 10, 30));
  expect(resample(line(3, 4, 3, 4), 3)).toEqual(line(3, 4, 3, 4, 3, 4));
});

it('lets either line wait for the other, but never step back', () => {
  expect(frechet(line(0, 0, 0, 0, 10, 0), line(0, 1, 10, 1, 10, 1))).toBe(1);
  // The first line returns to 0 after reaching 10, which the second can't follow backward, so 10
  // is the shortest leash.
  expect(frechet(line(0, 0, 10, 0, 0, 0, 10, 0), line(0, 0, 10, 0))).toBe(10);
});

it.each([
  ['just within the mean distance', bar(663), bar(500), 0.5, true],
  ['just beyond it', bar(664), bar(500), 0.5, false],
  ['starting too far off', bar(500, 360), bar(500), 0.5, false],
  ['with one far spike', line(100, 500, 480, 500, 500, 880, 520, 500, 900, 500), bar(500), 0.5, false],
  ['backwards', bar(500, 630, 500), bar(500, 500, 630), 0.5, false],
  ['backwards on a dot', bar(500, 620, 500), bar(500, 500, 620), 0.5, true],
  ['ending where it began', line(500, 500, 630, 500, 500, 500), bar(500, 500, 630), 0.5, false],
  ['a third as long', bar(500, 200, 300), bar(500, 100, 400), 0.5, false],
  ['twice as long', bar(500, 100, 500), bar(500, 200, 400), 0.5, true],
  ['close enough for the smallest tolerance', bar(516), bar(500), -1, true],
  ['on a median without points', bar(500), [], 9, false],
])('scores a stroke %s', (_, drawn, median, stroke, ok) => {
  expect(scoreStroke(drawn, median, { ...USUAL, stroke }).ok).toBe(ok);
});

// The drawn bar lies at 500, so the due one at 600 is 100 away. A later one at 551 is 51 away and
// loses; at 549 it is 49 away and wins.
it.each([
  ['the due stroke, when a later one is only twice as close', [bar(600), bar(551)], 0, [], 0],
  ['a later one that is more than twice as close', [bar(600), bar(549)], 0, [], 1],
  ['the closest of the later ones', [bar(900), bar(600), bar(450)], 0, [], 2],
  ['the first of two that are as close', [bar(900), bar(564), bar(436)], 0, [], 1],
  ['no later one that is written', [bar(900), bar(500)], 0, [false, true], null],
  ['none that a set calls written', [bar(900), bar(500)], 0, new Set([1]), null],
  ['no earlier one', [bar(500), bar(900)], 1, [], null],
  ['nothing after the last', [bar(500)], 1, [], null],
  ['no median without points', [[], []], 0, [], null],
])('takes %s', (_, medians, expected, done, index) => {
  expect(matchStroke(bar(500), medians, expected, USUAL, { done })).toEqual({
    ok: index !== null,
    matchedIndex: index,
    orderError: index !== null && index !== expected,
    tap: false,
  });
});

it('tells a tap from a short stroke', () => {
  expect([[], bar(0, 0, 30.7), bar(0, 0, 30.72)].map((drawn) => matchStroke(drawn, [], 0, USUAL).tap)).toEqual([
    true,
    true,
    false,
  ]);
});
