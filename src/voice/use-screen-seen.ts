import { useIsFocused } from 'expo-router';
import { useUnderNotice } from '@/core/notice';
import { useAppActive } from '@/platform/app-state';
import { useScreensCovered } from '@/platform/over-screens';

/** Whether the learner sees this screen: it has the focus, the app is active, and no notice lies over it. */
export function useScreenSeen(): boolean {
  const isFocused = useIsFocused();
  const isActive = useAppActive();
  const isCovered = useUnderNotice();
  return isFocused && isActive && !isCovered;
}

/**
 * Whether what the learner says is meant for this screen: no other one, no question, sheet or notice lies over it. The
 * system's question for the microphone, which puts the app out of action, is none of these.
 */
export function useScreenInFront(): boolean {
  const isFocused = useIsFocused();
  const isAsked = useScreensCovered();
  const isUnderNotice = useUnderNotice();
  return isFocused && !isAsked && !isUnderNotice;
}
