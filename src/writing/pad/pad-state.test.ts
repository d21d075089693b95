/*
 * Checks the pad's record by feeding it whole strokes and comparing what comes out. The table
 * folds a list of strokes through `padStroke` and looks at the named fields alone, while the tests
 * after it check identity and what a wipe leaves.
 */
import type { Polyline } from './geometry';
import { expectedOf, type PadRules, padClear, padFinished, padHint, padStart, padStroke } from './pad-state';

const bar = (y: number): Polyline => [
  [100, y],
  [900, y],
];
const [FIRST, SECOND, THIRD] = [bar(100), bar(500), bar(900)];
/**
 * Reversed, the bar runs against each median, so its cosine is -1 and it matches none. The copy
 * matters: `reverse` works in place and would turn `SECOND` round too.
 */
const WRONG = [...SECOND].reverse();
const RULES: PadRules = {
  medians: [FIRST, SECOND, THIRD],
  tolerance: { stroke: 0.5, order: 'lenient' },
  strictOrder: false,
  autoHintAfter: 2,
};
const write = (strokes: Polyline[], rules: Partial<PadRules> = {}) =>
  strokes.reduce((state, stroke) => padStroke(state, stroke, { ...RULES, ...rules }), padStart(3));

it.each([
  ['a second miss brings the hint', [WRONG, WRONG], {}, { fails: 2, hints: 1, hint: 0, last: { kind: 'miss' } }],
  ['a third brings no other', [WRONG, WRONG, WRONG], {}, { mistakes: 3, hints: 1 }],
  ['unless hints are off', [WRONG, WRONG], { autoHintAfter: null }, { hints: 0, hint: null }],
  ['the right stroke ends the hint', [WRONG, WRONG, FIRST], {}, { fails: 0, hint: null, mistakes: 2 }],
  [
    'an early stroke is kept, and forgives no miss',
    [WRONG, THIRD, WRONG],
    {},
    { drawn: [null, null, THIRD], orderErrors: 1, mistakes: 2, hint: 0 },
  ],
  ['it counts only once', [THIRD, THIRD], {}, { orderErrors: 1, mistakes: 1 }],
  [
    'strict order refuses it',
    [THIRD],
    { strictOrder: true },
    {
      drawn: [null, null, null],
      mistakes: 1,
      orderErrors: 1,
      last: { kind: 'order', index: 2, expected: 0, accepted: false },
    },
  ],
])('%s', (_, strokes, rules, state) => {
  expect(write(strokes, rules)).toMatchObject(state);
});

// `toBe` compares identity, since callers tell by the reference whether anything happened. The
// single point has length 0 and so counts as a tap.
it('hands back the same record where nothing changes', () => {
  const hinted = padHint(padStart(3));
  expect(padHint(hinted)).toBe(hinted);
  expect(padStroke(hinted, [[5, 5]], RULES)).toBe(hinted);
  const finished = write([FIRST, THIRD, SECOND]);
  expect(padFinished(finished)).toBe(true);
  expect(padStroke(finished, WRONG, RULES)).toBe(finished);
  expect([padFinished(padStart(0)), expectedOf(padStart(0))]).toEqual([false, -1]);
});

it('keeps the counts when the strokes are wiped', () => {
  // The second miss reaches `autoHintAfter`, hence one hint in the counts, though the hint itself
  // is wiped.
  expect(padClear(write([THIRD, WRONG, WRONG]))).toEqual({ ...padStart(3), mistakes: 2, hints: 1, orderErrors: 1 });
});
