export type Point = readonly [x: number, y: number];

const tenths = (value: number) => (Math.round(value * 10) / 10).toFixed(1);
const write = ([x, y]: Point) => `${tenths(x)} ${tenths(y)}`;

/** From `at`, a sixth of the way that leads from `from` to `to`. */
const handle = (at: Point, from: Point, to: Point): Point => [
  at[0] + (to[0] - from[0]) / 6,
  at[1] + (to[1] - from[1]) / 6,
];

/** The path of a smooth curve through every point (Catmull-Rom, written as Bézier segments). */
export function smoothPath(points: readonly Point[]): string {
  const [first] = points;
  if (!first) return '';
  if (points.length === 1) return `M${first[0]} ${first[1]}`;

  const segments = points.slice(1).map((end, index) => {
    const start = points[index] ?? end;
    const before = points[index - 1] ?? start;
    const after = points[index + 2] ?? end;
    return ` C${write(handle(start, before, end))} ${write(handle(end, after, start))} ${write(end)}`;
  });
  return `M${write(first)}${segments.join('')}`;
}
