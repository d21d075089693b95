import { useState } from 'react';

/** Where the learner stands in a list, counted from 1, and the way on. */
export type WalkPlace = { n: number; total: number; isFirst: boolean; isLast: boolean; next: () => void };

/** Takes the learner through a list, from `start` to its last item, and from there to `onEnd`. */
export function useWalk<T>(items: readonly T[], start: number, onEnd: () => void): WalkPlace & { item?: T } {
  const total = items.length;
  const first = Math.min(start, total - 1);
  const [index, setIndex] = useState(first);
  return {
    item: items[index],
    n: index + 1,
    total,
    isFirst: index === first,
    isLast: index + 1 >= total,
    next: () => (index + 1 < total ? setIndex(index + 1) : onEnd()),
  };
}
