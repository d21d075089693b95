import { useEffect, useState } from 'react';

const STROKE_MS = 680;
/** The rest of a stroke's time is a pause. */
const REVEAL_MS = 520;
const TICK_MS = 33;

/** How many of so many strokes show by now. Another `run` starts over. */
export function useStrokeAnimation(count: number, run: number, animate: boolean): number {
  const [shown, setShown] = useState({ run, progress: 0 });
  const isActive = animate && count > 0;

  useEffect(() => {
    if (!isActive) return;
    const startedAt = Date.now();
    const timer = setInterval(() => {
      const elapsed = Math.max(0, Date.now() - startedAt);
      const progress = Math.min(
        count,
        Math.floor(elapsed / STROKE_MS) + Math.min(1, (elapsed % STROKE_MS) / REVEAL_MS),
      );
      setShown({ run, progress });
      if (progress === count) clearInterval(timer);
    }, TICK_MS);
    return () => clearInterval(timer);
  }, [count, run, isActive]);

  if (!isActive) return count;
  return shown.run === run ? shown.progress : 0;
}
