import { useEffect, useState } from 'react';

// Rounded, since a timer may come a moment early, and the clock would then skip a second.
const secondsSince = (start: number) => Math.round((performance.now() - start) / 1000);

/** The whole seconds since a moment of `performance.now()`, or since the first drawing. */
export function useElapsed(since: number | null): number {
  const [firstDrawn] = useState(() => performance.now());
  const start = since ?? firstDrawn;
  const [seconds, setSeconds] = useState(() => secondsSince(start));
  useEffect(() => {
    const timer = setInterval(() => setSeconds(secondsSince(start)), 1000);
    return () => clearInterval(timer);
  }, [start]);
  return seconds;
}
