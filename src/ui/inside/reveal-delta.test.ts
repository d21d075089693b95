/*
 * Pins down the scrolling sums as tables of positions and expected distances: first one field,
 * then several views at once, then the place of a page before and after a change.
 */
import { followDelta, followTo, revealDelta } from './reveal-delta';

// The field that is too low ends at 430; with 56 of room below, that is 486, or 86 past the view
// of 400. In the last row 40 + 8 + 56 just reaches 104, which already counts as too tall, so the
// top is aligned: 8 - 8 = 0.
it.each([
  ['is in plain sight', 100, 50, 400, 0],
  ['is too low', 380, 50, 400, 86],
  ['is cut off at the top', 4, 50, 400, -4],
  ['is too tall', 200, 340, 400, 192],
  ['just fills a low view', 8, 40, 104, 0],
])('scrolls for a field that %s', (_case, top, height, viewHeight, delta) => {
  expect(revealDelta(top, height, viewHeight)).toBe(delta);
});

it.each([
  [
    'are in plain sight',
    [
      [20, 40],
      [100, 50],
    ],
    0,
  ],
  [
    'end too low',
    [
      [200, 40],
      [350, 50],
    ],
    8,
  ],
  [
    'have gone up',
    [
      [-90, 40],
      [60, 50],
    ],
    -98,
  ],
  [
    'lie too far apart: the lower one counts',
    [
      [-300, 40],
      [300, 120],
    ],
    28,
  ],
  [
    'hold one that is too tall: it shows its beginning',
    [
      [20, 40],
      [100, 500],
    ],
    92,
  ],
] as const)('follows views that %s', (_case, views, delta) => {
  expect(
    followDelta(
      views.map(([top, height]) => ({ top, height })),
      400,
    ),
  ).toBe(delta);
});

/**
 * With its margin it ends at 308: a page of 330 shows it unscrolled, one of 300 has to scroll by
 * 8.
 */
const sentence = { top: 100, height: 200 };

it.each([
  ['keeps in view what a taller foot covers', [sentence], 0, 8],
  ['leaves a learner alone who has scrolled elsewhere', [sentence], 250, 250],
  ['calls them back for something new', [sentence, { top: 320, height: 40 }], 400, 92],
  ['calls them back for what has grown', [{ top: 100, height: 220 }], 250, 92],
])('after a change the page %s', (_case, views, scrolled, place) => {
  const before = { height: 330, views: [sentence] };
  expect(followTo({ height: 300, views }, before, scrolled)).toBe(place);
});
