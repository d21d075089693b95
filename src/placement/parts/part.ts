import { useIsFocused } from 'expo-router';
import { useEffect, useRef } from 'react';

type PartCounter = { n: number; total: number };

/** What every part is given: its place in the test, and the ways out of it. */
export type PartActions = {
  part?: PartCounter;
  onDone: () => void;
  onSkip: () => void;
  onExit: () => void;
};

/** Calls `onDone` once, when nothing is left and the learner sees the part. */
export function usePartDone(isFinished: boolean, onDone: () => void) {
  const isFocused = useIsFocused();
  const hasEnded = useRef(false);
  useEffect(() => {
    if (!isFinished || !isFocused || hasEnded.current) return;
    hasEnded.current = true;
    onDone();
  }, [isFinished, isFocused, onDone]);
}
