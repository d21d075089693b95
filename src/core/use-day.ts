import { useSyncExternalStore } from 'react';
import { AppState } from 'react-native';

function onAppStateChange(listener: () => void): () => void {
  const subscription = AppState.addEventListener('change', listener);
  return () => subscription?.remove();
}

const today = () => new Date().toDateString();

/** Changes when the app comes back on another day: a screen that was left open overnight still shows yesterday's. */
export const useDay = () => useSyncExternalStore(onAppStateChange, today, today);
