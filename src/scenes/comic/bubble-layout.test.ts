/*
 * Checks the bubble geometry with numbers worked out for a frame of 1280 by 704, where the margin
 * is exactly 28 and the gap to a face 46.
 */
import { type Box, estimateBubble, facesToPx, placeBubble, tailPoints } from './bubble-layout';

const frame = { w: 1280, h: 704 };
const size = { w: 200, h: 60 };

// At font size 15 a plain letter counts as about 10.04 px, and the padding as 27. Twenty letters
// need 227.9 px: too much for 62% of 360, so they wrap, but one line on 1280.
it.each([
  [0, 360, 45, 39],
  [20, 360, 224, 59],
  [60, 360, 224, 99],
  [20, 1280, 228, 39],
])('estimates %i letters on a frame of %i', (letters, width, w, h) => {
  expect(estimateBubble('x'.repeat(letters), { ...frame, w: width }, 15)).toEqual({ w, h });
});

// Thirty letters are the most that fit, at 328.3 of 330 px. Each length is tried because rounding
// could tip a single one over to two lines.
it('gives one line to every text that fits on one', () => {
  for (let letters = 1; letters <= 30; letters++) expect(estimateBubble('x'.repeat(letters), frame, 15).h).toBe(39);
});

// The 14.5 is the bubble's horizontal padding of 12 plus its outline of 2.5, on each side.
it.each([
  ['你好！', 45],
  ['WHAT?', 52],
])('has room for "%s" on one line', (text, width) => {
  expect(estimateBubble(text, frame, 15).w).toBeGreaterThanOrEqual(width + 2 * 14.5);
});

it('drops face boxes that aren’t four numbers', () => {
  const boxes = facesToPx({ a: [0.5, 0.5, 0.1, 0.25], b: [0, 0, 1], c: [0, 0, 1, Number.NaN] }, frame);
  expect([...boxes]).toEqual([['a', [640, 352, 128, 176]]]);
});

// Rows name only the fields that matter, as `toMatchObject` ignores the rest. With the neighbour
// at 400, the left spot from 354 to 554 would cover it, so the bubble goes right: 600 + 100 + 46 =
// 746.
it.each<[string, Box | null, Box[], object]>([
  ['without a face', null, [], { where: 'top', x: 540, y: 28, tip: null }],
  ['with room above', [600, 300, 100, 100], [], { where: 'above', x: 550, y: 194, tip: { x: 650, y: 310 } }],
  ['at the top', [600, 40, 100, 100], [], { where: 'side', x: 354, y: 28 }],
  ['at the top, with a neighbour', [600, 40, 100, 100], [[400, 40, 100, 100]], { where: 'side', x: 746 }],
  ['in close-up', [100, 20, 1080, 500], [], { where: 'below', y: 616 }],
])('places the bubble of a speaker %s', (_, speaker, others, placed) => {
  expect(placeBubble(size, speaker, others, frame)).toMatchObject(placed);
});

it('draws the tail from within the bubble to the head', () => {
  expect(tailPoints(placeBubble(size, [600, 300, 100, 100], [], frame))?.join(' ')).toBe('636,232 664,232 650,310');
  expect(tailPoints(placeBubble(size, null, [], frame))).toBeNull();
});
