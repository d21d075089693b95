/** Every character lies in a square of this side, x to the right and y downward. */
export const BOX = 1024;
const SAMPLES = 24;

export type Point = readonly [x: number, y: number];
export type Polyline = readonly Point[];

// Matching calls this thousands of times, and the phone's engine is slow to take an array apart.
export function distance(a: Point, b: Point): number {
  const dx = a[0] - b[0];
  const dy = a[1] - b[1];
  return Math.sqrt(dx * dx + dy * dy);
}

export function pathLength(points: Polyline): number {
  let length = 0;
  for (let i = 1; i < points.length; i++) length += distance(points[i - 1] as Point, points[i] as Point);
  return length;
}

/** From the points of a pad of this size into the box. */
export function normalizeStroke(points: Polyline, size: number, box = BOX): Polyline {
  const scale = size > 0 ? box / size : 1;
  return points.map((point) => [point[0] * scale, point[1] * scale]);
}

/** So many points at even steps along the line. Both ends stay exactly where they are. */
export function resample(points: Polyline, count = SAMPLES): Polyline {
  const first = points[0];
  if (!first) return [];
  const step = pathLength(points) / (count - 1);
  if (step === 0) return Array<Point>(count).fill(first);

  const samples = [first];
  let next = 1;
  let from = first;
  let to = points[next] as Point;
  let walked = 0;
  let segment = distance(from, to);
  for (let k = 1; k < count - 1; k++) {
    while (next < points.length - 1 && walked + segment < step * k) {
      walked += segment;
      from = to;
      to = points[++next] as Point;
      segment = distance(from, to);
    }
    const share = segment === 0 ? 0 : Math.min(1, (step * k - walked) / segment);
    samples.push([from[0] + (to[0] - from[0]) * share, from[1] + (to[1] - from[1]) * share]);
  }
  samples.push(points[points.length - 1] as Point);
  return samples;
}

export function meanDistance(a: Polyline, b: Polyline): number {
  const pairs = Math.min(a.length, b.length);
  let sum = 0;
  for (let i = 0; i < pairs; i++) sum += distance(a[i] as Point, b[i] as Point);
  return pairs === 0 ? Infinity : sum / pairs;
}

/** The discrete Fréchet distance: the shortest leash on which both lines can be walked without a step back. */
export function frechet(a: Polyline, b: Polyline): number {
  if (a.length === 0 || b.length === 0) return Infinity;
  // Each row has one cell more on its left, so that the table's edges need no rule of their own.
  let above = Array<number>(b.length + 1).fill(Infinity);
  let row = above.slice();
  above[0] = 0;
  for (const point of a) {
    row[0] = Infinity;
    for (let j = 0; j < b.length; j++) {
      const before = Math.min(above[j] as number, above[j + 1] as number, row[j] as number);
      row[j + 1] = Math.max(before, distance(point, b[j] as Point));
    }
    [above, row] = [row, above];
  }
  return above[b.length] as number;
}
