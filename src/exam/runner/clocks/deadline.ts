import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { onAppStateChange } from '@/platform/app-state';
import { gatewayNow } from '@/services/gateway-clock';

export function secondsLeft(deadlineAt: string | null | undefined, now: number): number | null {
  const deadline = Date.parse(deadlineAt ?? '');
  return Number.isNaN(deadline) ? null : Math.max(0, Math.ceil((deadline - now) / 1000));
}

export const deadlineIn = (seconds: number, now = gatewayNow()) => new Date(now + seconds * 1000).toISOString();

const NO_LEAD = () => 0;

/**
 * The seconds left until a deadline in the gateway's time, or null without one. `onExpire` is called once for each
 * deadline, and again only if it turns out that there was time left. `leadMs` answers how long before the deadline it
 * counts as reached; it is told whether it has been.
 */
export function useDeadline(
  deadlineAt: string | null,
  onExpire: () => void,
  leadMs: (isOver: boolean) => number = NO_LEAD,
): number | null {
  const expiredAt = useRef<string | null>(null);
  const read = () => ({ deadlineAt, seconds: secondsLeft(deadlineAt, gatewayNow() + leadMs(false)) });
  const [shown, setShown] = useState(read);
  if (shown.deadlineAt !== deadlineAt) setShown(read());
  const expire = useEffectEvent(onExpire);

  useEffect(() => {
    const deadline = Date.parse(deadlineAt ?? '');
    if (Number.isNaN(deadline)) return;
    const tick = () => {
      clearTimeout(timer);
      const hasExpired = expiredAt.current === deadlineAt;
      const leftMs = Math.max(0, deadline - gatewayNow() - leadMs(hasExpired));
      setShown({ deadlineAt, seconds: Math.ceil(leftMs / 1000) });
      // In step with the deadline, or its end would be noticed up to a second late.
      timer = setTimeout(tick, Math.ceil(leftMs % 1000) || 1000);
      expiredAt.current = leftMs > 0 ? null : deadlineAt;
      if (leftMs === 0 && !hasExpired) expire();
    };
    let timer = setTimeout(tick, 0);
    // A phone's timers stand still in the background.
    const unsubscribe = onAppStateChange(tick);
    return () => {
      clearTimeout(timer);
      unsubscribe();
    };
  }, [deadlineAt, leadMs]);

  return shown.seconds;
}
