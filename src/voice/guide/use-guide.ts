import { useFocusEffect } from 'expo-router';
import { useCallback, useState, useSyncExternalStore } from 'react';
import { useStored } from '@/core/storage';
import type { GuideKey } from './guide-keys';
import {
  announceGuide,
  enterGuideScreen,
  type GuideState,
  getGuideState,
  guideSetting,
  leaveGuideScreen,
  scheduleGuide,
  setGuideSetting,
  subscribeGuide,
} from './guide-voice';

const DELAY_MS = 450;

/**
 * Explains the calling screen by voice each time it gains focus. `when` false means not yet: its content is still
 * loading, or the sheet is hidden.
 */
export function useGuide(key: GuideKey | null, { when = true } = {}) {
  const active = when ? key : null;

  // While it is being drawn, so that a sound with which the screen begins already waits for the explanation.
  const [announced, setAnnounced] = useState<GuideKey | null>(null);
  if (active !== null && active !== announced) {
    setAnnounced(active);
    announceGuide(active);
  }

  useFocusEffect(
    useCallback(() => {
      if (active === null) return;
      enterGuideScreen(active);
      const cancel = scheduleGuide(active, DELAY_MS);
      return () => {
        cancel();
        leaveGuideScreen(active);
      };
    }, [active]),
  );
}

export function useGuideState(): GuideState {
  return useSyncExternalStore(subscribeGuide, getGuideState, getGuideState);
}

const isGuideBusy = () => getGuideState().speaking !== null || getGuideState().pending !== null;

/** Whether the guide speaks or is about to. */
export function useGuideBusy(): boolean {
  return useSyncExternalStore(subscribeGuide, isGuideBusy, isGuideBusy);
}

/** Whether the learner wants the guide voice. Turning it off doesn't end what is being said: see `stopGuide`. */
export function useGuideSetting(): [boolean, (on: boolean) => void] {
  return [useStored(guideSetting), setGuideSetting];
}
