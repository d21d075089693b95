import { useIsFocused } from 'expo-router';
import { useUnderNotice } from '@/core/notice';
import { useAppActive } from '@/platform/app-state';

/** Whether the learner sees this screen: it has the focus, the app is active, and no notice lies over it. */
export function useScreenSeen(): boolean {
  const isFocused = useIsFocused();
  const isActive = useAppActive();
  const isCovered = useUnderNotice();
  return isFocused && isActive && !isCovered;
}
