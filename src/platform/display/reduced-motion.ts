import { useSyncExternalStore } from 'react';
import { AccessibilityInfo } from 'react-native';

// Until the system has answered, nothing moves.
let isReduced = true;
const listeners = new Set<() => void>();

function update(value: boolean) {
  if (value === isReduced) return;
  isReduced = value;
  for (const notify of listeners) notify();
}

// Asked at the start, so that the answer is there before the first thing that moves.
AccessibilityInfo.isReduceMotionEnabled().then(update, () => update(false));
AccessibilityInfo.addEventListener('reduceMotionChanged', update);

function subscribe(onChange: () => void) {
  listeners.add(onChange);
  return () => {
    listeners.delete(onChange);
  };
}

const getReducedMotion = () => isReduced;

/** Whether the learner has asked the system for less motion. */
export const useReducedMotion = () => useSyncExternalStore(subscribe, getReducedMotion, getReducedMotion);
