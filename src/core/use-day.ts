import { useSyncExternalStore } from 'react';
import { onAppStateChange } from '@/platform/app-state';

const today = () => new Date().toDateString();

/** Changes when the app comes back on another day: a screen that was left open overnight still shows yesterday's. */
export const useDay = () => useSyncExternalStore(onAppStateChange, today, today);
