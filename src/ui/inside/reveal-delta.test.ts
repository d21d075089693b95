import { revealDelta } from './reveal-delta';

it.each([
  ['is in plain sight', 100, 50, 400, 0],
  ['is too low', 380, 50, 400, 86],
  ['is cut off at the top', 4, 50, 400, -4],
  ['is too tall', 200, 340, 400, 192],
  ['just fills a low view', 8, 40, 104, 0],
])('scrolls for a field that %s', (_case, top, height, viewHeight, delta) => {
  expect(revealDelta(top, height, viewHeight)).toBe(delta);
});
