/*
 * Checks the rules and the geometry of figures on plain values, without rendering anything. One
 * small map serves the tests of letters, answering and drawing space; the others work on numbers
 * alone. Variants are spread into new objects, so no test changes what another one reads.
 */
import type { ExamFigure } from '@/services/http/exam/exam-figure.records';
import { letterChoices, usesFigure } from './figure-rules';
import { arrowParts, drawingSpace, fontUnits, type Point, paintedShare, textPlace } from './geometry';

/**
 * The ids stand out of order, and a plain text sort would put 10 before 2. `gate` has a text, so
 * it is never offered as a letter.
 */
const figure: ExamFigure = {
  kind: 'map',
  size: [400, 300],
  alt: '',
  shapes: [],
  labels: [...['A', '10', '2', 'gap', '1'].map((id) => ({ id, x: 0, y: 0 })), { id: 'gate', x: 0, y: 0, text: 'Gate' }],
};
const blank = { n: 1, label: 'gap', options: [] };

it('offers as letters what is neither a text nor a blank, with numbers in their order', () => {
  expect(letterChoices(figure, [blank]).map(({ id }) => id)).toEqual(['1', '2', '10', 'A']);
});

it.each([
  ['a blank', blank, true],
  ['a blank that the figure lacks', { ...blank, label: '7' }, false],
  ['a place', { n: 2, options: [] }, true],
  ['a question with options', { n: 2, options: [{ id: 'A', text: 'a' }] }, false],
])('knows whether %s is answered on the figure', (_, question, isOnFigure) => {
  expect(usesFigure(question, figure, [blank])).toBe(isOnFigure);
});

// A canvas of 412 points for 400 units and two margins of 6 has one point per unit, so the text
// stays at 11, and a font scale below 1 counts as 1. The last two rows hit the bounds of 22 and 8.
it.each([
  [412, 400, 0.85, 11],
  [412, 400, 2, 14.3],
  [300, 1000, 1, 22],
  [560, 40, 1, 8],
])('sizes text on %s points for %s units at a font scale of %s', (canvas, width, fontScale, units) => {
  expect(fontUnits(canvas, width, fontScale)).toBeCloseTo(units);
});

it('makes room for a compass, also one that points straight up', () => {
  expect(drawingSpace(figure, 10)).toEqual({ width: 412, height: 312 });
  // A `north` of 0 is a direction, not a missing one: the column adds 2.6 * 10 + 10 = 36 to the
  // 412.
  expect(drawingSpace({ ...figure, north: 0 }, 10).width).toBe(448);
});

it.each([
  ['an upright phone in full', 1068, 801, 2.75, 26],
  ['a turned phone', 2430, 1822, 2.75, 32],
  ['a tall figure on a tablet', 3738, 7476, 2, 32],
])('paints the last zoom step of %s into a bitmap that Android can draw', (_, width, height, ratio, megabytes) => {
  const pixelsPerPoint = ratio * paintedShare(width, height, ratio);
  expect(Math.round((4 * width * height * pixelsPerPoint ** 2) / 1e6)).toBe(megabytes);
});

const line = (text: string) => text.split(' ').map((point) => point.split(',').map(Number) as unknown as Point);

// The second row runs at -90 degrees and is turned to 90. In the third, both segments are 10 long
// and the first one wins.
it.each([
  ['10,0 0,0', { x: 5, y: 0, angle: 0 }],
  ['0,10 0,0', { x: 0, y: 5, angle: 90 }],
  ['0,0 0,10 10,10', { x: 0, y: 5, angle: 90 }],
  ['0,0 0,10 20,10', { x: 10, y: 10, angle: 0 }],
])('writes along %s on the first longest segment, never upside down', (points, place) => {
  expect(textPlace(line(points))).toEqual(place);
});

it('ends an arrow’s shaft inside its head', () => {
  const { shaft, head } = arrowParts(line('0,0 100,0'), 10);
  expect(shaft.at(-1)?.[0]).toBeCloseTo(94.4);
  expect(head.flat().map(Math.round)).toEqual([100, 0, 94, 3, 94, -3]);
});
