import { useSyncExternalStore } from 'react';
import { createListeners } from './listeners';

/**
 * Whether a notice, such as the one for maintenance, covers all screens. What lies under it keeps what it was doing
 * and begins nothing: sounds, recordings, the guide and sheets wait until it has gone.
 */

let notice: { gone: Promise<void>; lift: () => void } | null = null;
const { subscribe, notify } = createListeners();

export const isUnderNotice = () => notice !== null;
export const useUnderNotice = () => useSyncExternalStore(subscribe, isUnderNotice, isUnderNotice);

/** Completes when the notice has gone; null when there is none. */
export const noticeGone = () => notice?.gone ?? null;

export function setUnderNotice(isCovered: boolean) {
  if (isCovered === isUnderNotice()) return;
  notice?.lift();
  let lift = () => {};
  const gone = new Promise<void>((resolve) => {
    lift = resolve;
  });
  notice = isCovered ? { gone, lift } : null;
  notify();
}
