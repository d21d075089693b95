import { useSyncExternalStore } from 'react';
import { AppState } from 'react-native';

export function onAppStateChange(listener: () => void): () => void {
  const subscription = AppState.addEventListener('change', listener);
  return () => subscription?.remove();
}

/** On Android no timer runs meanwhile, and those that fell due all fire at the return. */
export const isInBackground = () => AppState.currentState === 'background';

// While the app starts, some systems don't tell its state yet.
export const isAppActive = () => !isInBackground() && AppState.currentState !== 'inactive';

/** Tells whenever the learner comes back to the app, until the returned function is called. */
export const onReturn = (listener: () => void) => onAppStateChange(() => isAppActive() && listener());

/** Whether the learner sees the app; a dialog of the system above it counts as away. */
export const useAppActive = () => useSyncExternalStore(onAppStateChange, isAppActive, isAppActive);
