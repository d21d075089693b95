import { router, useFocusEffect } from 'expo-router';
import { useCallback, useRef, useState } from 'react';
import { takeFeatureDone } from '@/shell/navigation/feature-done';
import type { LinkFeature } from './features';

/** How an activity ended. Only some have a score. */
export type Ended = { score: number | null };

/**
 * The learner's way to another feature and back. "returned": back, but nothing says that it was finished. `ended` tells
 * of the last visit that was, and is another for each.
 */
export function useVisit(link: LinkFeature, ref: string | null, before: Ended | null) {
  const [state, setState] = useState<'idle' | 'away' | 'returned'>('idle');
  const [ended, setEnded] = useState(before);
  // Not state: the effect would run again when it changes, and take setting out for coming back.
  const awaySince = useRef<number | null>(null);

  useFocusEffect(
    useCallback(() => {
      const since = awaySince.current;
      if (since === null) return;
      awaySince.current = null;
      setState('returned');
      if (link.doneSignal === 'visit') return setEnded({ score: null });
      // Only a scene says which one was finished.
      const signal = takeFeatureDone(link.feature, since, link.feature === 'scene' ? ref || null : null);
      if (signal) setEnded({ score: signal.score });
    }, [link, ref]),
  );

  function open() {
    awaySince.current = Date.now();
    setState('away');
    router.navigate(link.open(ref));
  }

  return { state, ended, open, markDone: () => setEnded({ score: null }) };
}
