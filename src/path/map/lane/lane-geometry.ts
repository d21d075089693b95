import { PATH_NODE_SLOT, type PathNodeState } from '@/ui/path/path-node';

export const LANE_STEP = 22;
/** Between two rows of a lane. */
export const LANE_GAP = 14;
const ZIG_ZAG = [0, 1, 2, 1];

/** How far a node's row begins from the start edge. */
export const laneOffset = (index: number) => (ZIG_ZAG[index % ZIG_ZAG.length] ?? 0) * LANE_STEP;

export function nodeCenterX(index: number, laneWidth: number, isRightToLeft: boolean): number {
  const x = laneOffset(index) + PATH_NODE_SLOT / 2;
  return isRightToLeft ? laneWidth - x : x;
}

type Point = { x: number; y: number };

const written = (...numbers: number[]) => numbers.map((value) => Math.round(value * 10) / 10).join(' ');

/** A line through the points that leaves and reaches each of them vertically. */
export function trailPath([first, ...rest]: readonly Point[]): string {
  if (!first || rest.length === 0) return '';
  const curves = rest.map((to, index) => {
    const from = rest[index - 1] ?? first;
    const middle = (from.y + to.y) / 2;
    return `C${written(from.x, middle, to.x, middle, to.x, to.y)}`;
  });
  return [`M${written(first.x, first.y)}`, ...curves].join(' ');
}

/** How many nodes the walked trail joins: those done from the start, and the one after them. */
export function walkedCount(states: readonly PathNodeState[]): number {
  const firstNotDone = states.findIndex((state) => state !== 'done');
  if (firstNotDone === -1) return states.length;
  return firstNotDone === 0 ? 0 : firstNotDone + 1;
}
