import { useRef, useState } from 'react';

/** Takes the learner through a list, from `start` to its last item, and from there to `onEnd`. */
export function useWalk<T>(items: readonly T[], start: number, onEnd: () => void) {
  const total = items.length;
  const [index, setIndex] = useState(Math.min(start, total - 1));
  const hasEnded = useRef(false);
  return {
    item: items[index],
    n: index + 1,
    total,
    isLast: index + 1 >= total,
    next() {
      if (index + 1 < total) return setIndex(index + 1);
      // A second tap while the screen closes would close the one below it as well.
      if (hasEnded.current) return;
      hasEnded.current = true;
      onEnd();
    },
  };
}
