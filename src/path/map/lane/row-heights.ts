import { useSyncExternalStore } from 'react';
import { createListeners } from '@/core/listeners';
import { PATH_NODE_SLOT } from '@/ui/path/path-node';

/** The heights of a lane's rows as they were laid out. Most are as high as their node, and never redraw anything. */
export function createRowHeights() {
  const heights = new Map<string, number>();
  const { subscribe, notify } = createListeners();
  const of = (key: string) => heights.get(key) ?? PATH_NODE_SLOT;
  return {
    subscribe,
    of,
    report(key: string, height: number) {
      const whole = Math.round(height);
      // A browser lays a covered screen out with no height at all.
      if (whole === 0 || whole === of(key)) return;
      heights.set(key, whole);
      notify();
    },
  };
}

export type RowHeights = ReturnType<typeof createRowHeights>;

export const useRowHeight = (heights: RowHeights, key: string) =>
  useSyncExternalStore(heights.subscribe, () => heights.of(key));
