import { useEffect, useEffectEvent, useState } from 'react';
import { isAppActive, onAppStateChange } from '@/platform/app-state';

const TICK_MS = 1000;
/** A phone that stalls must not eat the learner's time. */
const LONGEST_TICK_MS = 5000;
const REPORT_EVERY_MS = 5000;

/**
 * The seconds left of a budget that is only spent while the app is in the foreground and the clock isn't held.
 * `initialUsed` is read when the countdown starts; `onUsed` is told the whole seconds used.
 */
export function useActiveCountdown(
  limit: number | null,
  initialUsed: number,
  onUsed: (seconds: number) => void,
  onExpire: () => void,
  isHeld = false,
): number | null {
  const [used, setUsed] = useState(initialUsed);
  const usedAtStart = useEffectEvent(() => initialUsed);
  const isHeldNow = useEffectEvent(() => isHeld);
  const tellUsed = useEffectEvent(onUsed);
  const expire = useEffectEvent(onExpire);

  useEffect(() => {
    if (limit === null) return;
    const limitMs = limit * 1000;
    let usedMs = usedAtStart() * 1000;
    let reportedMs = usedMs;
    let lastTick = performance.now();
    let isInForeground = isAppActive();
    let hasExpired = false;
    setUsed(usedMs / 1000);

    const credit = () => {
      const now = performance.now();
      if (isInForeground && !isHeldNow())
        usedMs = Math.min(limitMs, usedMs + Math.min(now - lastTick, LONGEST_TICK_MS));
      lastTick = now;
    };
    const report = () => {
      reportedMs = usedMs;
      tellUsed(Math.floor(usedMs / 1000));
    };
    const expireIfSpent = () => {
      if (hasExpired || usedMs < limitMs) return;
      hasExpired = true;
      report();
      expire();
    };

    const firstLook = setTimeout(expireIfSpent, 0);
    const ticks = setInterval(() => {
      if (hasExpired || !isInForeground) return;
      credit();
      setUsed(usedMs / 1000);
      expireIfSpent();
      if (usedMs - reportedMs >= REPORT_EVERY_MS) report();
    }, TICK_MS);
    const unsubscribe = onAppStateChange(() => {
      const isLeaving = isInForeground && !isAppActive();
      credit();
      isInForeground = isAppActive();
      if (isLeaving) report();
    });

    return () => {
      clearTimeout(firstLook);
      clearInterval(ticks);
      unsubscribe();
      if (hasExpired) return;
      credit();
      report();
    };
  }, [limit]);

  return limit === null ? null : Math.max(0, Math.ceil(limit - used));
}
