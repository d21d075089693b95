import { useEffect, useState } from 'react';

/** The tail of the model must not run into the learner's take. */
const SETTLE_MS = 600;

/** Whether `busy` has been false for so long. */
export function useSettled(busy: boolean, delay = SETTLE_MS): boolean {
  const [hasWaited, setWaited] = useState(false);
  useEffect(() => {
    if (busy) return;
    const timer = setTimeout(() => setWaited(true), delay);
    return () => {
      clearTimeout(timer);
      setWaited(false);
    };
  }, [busy, delay]);
  return hasWaited && !busy;
}
