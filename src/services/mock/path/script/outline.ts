/**
 * Turns a centre line into a closed SVG path by shifting each point 40 units to both sides, at
 * right angles to the line through its neighbours.
 */
export type Point = [x: number, y: number];

const HALF_WIDTH = 40;

/** A stroke's shape, as a band along its centre line. */
export function outline(median: readonly Point[]): string {
  const edge = (side: 1 | -1) =>
    median.map((point, index) => {
      const before = median[index - 1] ?? point;
      const after = median[index + 1] ?? point;
      const [dx, dy] = [after[0] - before[0], after[1] - before[1]];
      // A lone point has no direction; the 1 avoids dividing by zero and leaves it unshifted.
      const length = Math.hypot(dx, dy) || 1;
      const reach = side * HALF_WIDTH;
      return `${Math.round(point[0] - (reach * dy) / length)} ${Math.round(point[1] + (reach * dx) / length)}`;
    });
  // The second edge runs backwards so that the band closes without crossing: (0,0) to (100,0)
  // gives M 0 40 L 100 40 L 100 -40 L 0 -40 Z.
  return `M ${[...edge(1), ...edge(-1).reverse()].join(' L ')} Z`;
}
