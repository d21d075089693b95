import type { HandwriteTolerance } from '@/services/http/path/blocks.records';
import { BOX, distance, frechet, meanDistance, type Point, type Polyline, pathLength, resample } from './geometry';

/** A share of the box. What is shorter was a tap. */
const TAP_LENGTH = 0.03;

const THRESHOLDS = {
  // These three are shares of the box times the block's tolerance.
  mean: 0.32,
  frechet: 0.6,
  ends: 0.5,
  minLengthRatio: 0.35,
  minCos: 0.3,
  /** A share of the box. A shorter stroke is a dot, and may be written in any direction. */
  dotLength: 0.12,
  /** A later stroke wins over the due one only when it is this much closer. */
  betterLater: 0.5,
};

/** What can be told from two strokes' ends and lengths alone. */
type Course = { start: number; end: number; cos: number | null; lengthRatio: number };
type StrokeScore = Course & { ok: boolean; mean: number; frechet: number };

type StrokeMatch = { ok: boolean; matchedIndex: number | null; orderError: boolean; tap: boolean };
type MatchOptions = { box?: number; done?: readonly boolean[] | ReadonlySet<number> };

const MISS: StrokeMatch = { ok: false, matchedIndex: null, orderError: false, tap: false };

const scaleOf = (tolerance: HandwriteTolerance, box: number) => Math.max(0.05, tolerance.stroke) * box;

function cosine(from: Point, to: Point, modelFrom: Point, modelTo: Point): number | null {
  const modelSpan = distance(modelFrom, modelTo);
  const span = distance(from, to);
  if (modelSpan === 0) return null;
  if (span === 0) return -1;
  const dot = (to[0] - from[0]) * (modelTo[0] - modelFrom[0]) + (to[1] - from[1]) * (modelTo[1] - modelFrom[1]);
  return dot / (span * modelSpan);
}

function courseOf(drawn: Polyline, drawnLength: number, median: Polyline, box: number): Course {
  const from = drawn[0];
  const to = drawn[drawn.length - 1];
  const modelFrom = median[0];
  const modelTo = median[median.length - 1];
  if (!from || !to || !modelFrom || !modelTo) return { start: Infinity, end: Infinity, cos: null, lengthRatio: 1 };
  const modelLength = pathLength(median);
  return {
    start: distance(from, modelFrom),
    end: distance(to, modelTo),
    cos: modelLength >= THRESHOLDS.dotLength * box ? cosine(from, to, modelFrom, modelTo) : null,
    lengthRatio: modelLength === 0 ? 1 : drawnLength / modelLength,
  };
}

const keepsCourse = ({ start, end, cos, lengthRatio }: Course, scale: number) =>
  Math.max(start, end) < THRESHOLDS.ends * scale &&
  lengthRatio >= THRESHOLDS.minLengthRatio &&
  (cos === null || cos > THRESHOLDS.minCos);

export function scoreStroke(drawn: Polyline, median: Polyline, tolerance: HandwriteTolerance, box = BOX): StrokeScore {
  const scale = scaleOf(tolerance, box);
  const course = courseOf(drawn, pathLength(drawn), median, box);
  const samples = resample(drawn);
  const model = resample(median);
  const mean = meanDistance(samples, model);
  const leash = frechet(samples, model);
  const ok = keepsCourse(course, scale) && mean < THRESHOLDS.mean * scale && leash < THRESHOLDS.frechet * scale;
  return { ...course, mean, frechet: leash, ok };
}

/** Tells whether a drawn stroke is the one that is due, a later one written too early, a miss or a mere tap. */
export function matchStroke(
  drawn: Polyline,
  medians: readonly Polyline[],
  expected: number,
  tolerance: HandwriteTolerance,
  { box = BOX, done = [] }: MatchOptions = {},
): StrokeMatch {
  const length = pathLength(drawn);
  if (length < TAP_LENGTH * box) return { ...MISS, tap: true };
  const dueMedian = medians[expected];
  if (!dueMedian) return MISS;

  const scale = scaleOf(tolerance, box);
  const due = scoreStroke(drawn, dueMedian, tolerance, box);
  const meanToBeat = due.ok ? THRESHOLDS.betterLater * due.mean : THRESHOLDS.mean * scale;
  const samples = resample(drawn);
  // A character has up to thirty strokes: the cheap tests come first, and the Fréchet table only for the closest.
  const later = medians
    .flatMap((median, index) => {
      const isOpen = index > expected && !('has' in done ? done.has(index) : done[index]);
      if (!isOpen || !keepsCourse(courseOf(drawn, length, median, box), scale)) return [];
      const model = resample(median);
      const mean = meanDistance(samples, model);
      return mean < meanToBeat ? [{ index, model, mean }] : [];
    })
    .sort((a, b) => a.mean - b.mean || a.index - b.index)
    .find(({ model }) => frechet(samples, model) < THRESHOLDS.frechet * scale);

  if (later) return { ok: true, matchedIndex: later.index, orderError: true, tap: false };
  return due.ok ? { ok: true, matchedIndex: expected, orderError: false, tap: false } : MISS;
}
