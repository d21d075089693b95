import { clamp } from '@/core/numbers';
import type { ExamFigure } from '@/services/http/exam/exam-figure.records';
import { MAX_FONT_SCALE } from '@/ui/text';

// All lengths are in the figure's own units, so that the drawing scales as a whole.

export type Point = readonly [x: number, y: number];

export const MARGIN = 6;
const TEXT_POINTS = 11;
const MAX_PIXELS = 8_000_000;

/** The size of figure text that comes out readable on a canvas of this many points. */
export function fontUnits(canvasWidth: number, figureWidth: number, fontScale = 1): number {
  const pointsPerUnit = Math.max(0.05, canvasWidth / Math.max(1, figureWidth + 2 * MARGIN));
  return clamp((TEXT_POINTS * clamp(fontScale, 1, MAX_FONT_SCALE)) / pointsPerUnit, 8, 22);
}

/** The figure with its margins, and a column on the right for the compass. */
export function drawingSpace({ size: [w, h], north }: Pick<ExamFigure, 'size' | 'north'>, unit: number) {
  const column = north === undefined ? 0 : 2.6 * unit + 10;
  return { width: w + 2 * MARGIN + column, height: h + 2 * MARGIN };
}

/**
 * The share of its size at which a canvas is painted, to be stretched from there. Android paints a drawing into one
 * bitmap and ends the app over one of more than 100 MB, which the last zoom step asks for on a turned phone.
 */
export const paintedShare = (width: number, height: number, pixelRatio: number) =>
  Math.min(1, Math.sqrt(MAX_PIXELS / (width * height)) / pixelRatio);

/** The middle of a line's longest segment, and the angle at which a text there isn't upside down. */
export function textPlace(points: readonly Point[]) {
  let [fromX, fromY] = points[0] ?? [0, 0];
  let place = { x: fromX, y: fromY, angle: 0 };
  let longest = -1;
  for (const [x, y] of points.slice(1)) {
    const length = Math.hypot(x - fromX, y - fromY);
    if (length > longest) {
      longest = length;
      const angle = (Math.atan2(y - fromY, x - fromX) * 180) / Math.PI;
      const upright = angle > 90 ? angle - 180 : angle <= -90 ? angle + 180 : angle;
      place = { x: (fromX + x) / 2, y: (fromY + y) / 2, angle: upright };
    }
    [fromX, fromY] = [x, y];
  }
  return place;
}

/** The shaft ends inside the head, where its round cap can't blunt the tip. */
export function arrowParts(points: readonly Point[], unit: number): { shaft: Point[]; head: Point[] } {
  const tip = points.at(-1) ?? [0, 0];
  const [fromX, fromY] = points.at(-2) ?? tip;
  const direction = Math.atan2(tip[1] - fromY, tip[0] - fromX);
  const behindTip = (distance: number, turn: number): Point => [
    tip[0] - distance * Math.cos(direction + turn),
    tip[1] - distance * Math.sin(direction + turn),
  ];
  return {
    shaft: [...points.slice(0, -1), behindTip(0.56 * unit, 0)],
    head: [tip, behindTip(0.7 * unit, -0.45), behindTip(0.7 * unit, 0.45)],
  };
}

export const pointList = (points: readonly Point[]) => points.map((point) => point.join(',')).join(' ');
