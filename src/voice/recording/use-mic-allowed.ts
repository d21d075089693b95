import { useEffect, useEffectEvent } from 'react';
import { onReturn } from '@/platform/app-state';
import { services } from '@/services';

/** A refused microphone can be allowed in the phone's settings: `onAllowed` hears of it when the learner comes back. */
export function useMicAllowed(isRefused: boolean, onAllowed: () => void) {
  const tell = useEffectEvent(onAllowed);
  useEffect(() => {
    if (!isRefused) return;
    let isWanted = true;
    const look = async () => {
      const permission = await services.mic.status().catch(() => 'denied');
      if (isWanted && permission === 'granted') tell();
    };
    const stop = onReturn(() => void look());
    return () => {
      isWanted = false;
      stop();
    };
  }, [isRefused]);
}
