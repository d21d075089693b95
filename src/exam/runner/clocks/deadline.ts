import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { onAppStateChange } from '@/platform/app-state';
import { gatewayNow } from '@/services/gateway-clock';

type DeadlineRules = {
  /** How long before the deadline it counts as reached. */
  leadMs: () => number;
  /** Until this answers true, nothing expires. */
  isSure: () => boolean;
};

const OWN_DEADLINE: DeadlineRules = { leadMs: () => 0, isSure: () => true };

export function secondsLeft(deadlineAt: string | null | undefined, now: number): number | null {
  const deadline = Date.parse(deadlineAt ?? '');
  return Number.isNaN(deadline) ? null : Math.max(0, Math.ceil((deadline - now) / 1000));
}

export const deadlineIn = (seconds: number, now = gatewayNow()) => new Date(now + seconds * 1000).toISOString();

/**
 * The seconds left until a deadline in the gateway's time, or null without one. `onExpire` is called once for each
 * deadline.
 */
export function useDeadline(deadlineAt: string | null, onExpire: () => void, rules = OWN_DEADLINE): number | null {
  const { leadMs, isSure } = rules;
  const read = () => ({ deadlineAt, seconds: secondsLeft(deadlineAt, gatewayNow() + leadMs()) });
  const [shown, setShown] = useState(read);
  if (shown.deadlineAt !== deadlineAt) setShown(read());

  const expiredAt = useRef<string | null>(null);
  const expire = useEffectEvent(onExpire);

  useEffect(() => {
    const deadline = Date.parse(deadlineAt ?? '');
    if (Number.isNaN(deadline)) return;
    const tick = () => {
      clearTimeout(timer);
      const hasExpired = expiredAt.current === deadlineAt;
      const leftMs = hasExpired ? 0 : Math.max(0, deadline - gatewayNow() - leadMs());
      setShown({ deadlineAt, seconds: Math.ceil(leftMs / 1000) });
      if (hasExpired) return;
      if (leftMs > 0 || !isSure()) {
        // In step with the deadline, or its end would be noticed up to a second late.
        timer = setTimeout(tick, Math.ceil(leftMs % 1000) || 1000);
      } else {
        expiredAt.current = deadlineAt;
        expire();
      }
    };
    let timer = setTimeout(tick, 0);
    // A phone's timers stand still in the background.
    const unsubscribe = onAppStateChange(tick);
    return () => {
      clearTimeout(timer);
      unsubscribe();
    };
  }, [deadlineAt, leadMs, isSure]);

  return shown.seconds;
}
