import { useSyncExternalStore } from 'react';

/** What of the app lies over its screens: dialogs and the kit's windows. The system's own questions don't count. */
const covers = new Set<object>();
const listeners = new Set<() => void>();

const areCovered = () => covers.size > 0;

function notify() {
  for (const listener of listeners) listener();
}

function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** Counts something as lying over the screens until the returned function is called. */
export function coverScreens(): () => void {
  const cover = {};
  covers.add(cover);
  notify();
  return () => {
    if (covers.delete(cover)) notify();
  };
}

export const useScreensCovered = () => useSyncExternalStore(subscribe, areCovered, areCovered);
