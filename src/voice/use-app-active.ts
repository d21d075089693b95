import { useSyncExternalStore } from 'react';
import { AppState } from 'react-native';

function subscribe(onChange: () => void) {
  const subscription = AppState.addEventListener('change', onChange);
  return () => subscription.remove();
}

// While the app starts, some systems don't tell its state yet.
const isActive = () => AppState.currentState !== 'background' && AppState.currentState !== 'inactive';

/** Whether the learner sees the app; a dialog of the system above it counts as away. */
export const useAppActive = () => useSyncExternalStore(subscribe, isActive, isActive);
