import { router, useFocusEffect } from 'expo-router';
import { useCallback, useRef, useState } from 'react';
import { takeFeatureDone } from '@/shell/navigation/feature-done';
import type { LinkFeature } from './features';

/** The learner's way to another feature and back. "returned": back, but nothing says that it was finished. */
export function useVisit(link: LinkFeature, ref: string | null) {
  const [state, setState] = useState<'idle' | 'away' | 'returned' | 'done'>('idle');
  const [score, setScore] = useState<number | null>(null);
  // Not state: the effect would run again when it changes, and take setting out for coming back.
  const awaySince = useRef<number | null>(null);

  useFocusEffect(
    useCallback(() => {
      const since = awaySince.current;
      if (since === null) return;
      awaySince.current = null;
      if (link.doneSignal === 'visit') return setState('done');
      // Only a scene says which one was finished.
      const signal = takeFeatureDone(link.feature, since, link.feature === 'scene' ? ref || null : null);
      if (signal) setScore(signal.score);
      setState(signal ? 'done' : 'returned');
    }, [link, ref]),
  );

  function open() {
    awaySince.current = Date.now();
    setState('away');
    router.navigate(link.open(ref));
  }

  return { state, score, open, markDone: () => setState('done') };
}
