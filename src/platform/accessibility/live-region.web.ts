/*
 * Passes the liveness on as `aria-live`; undefined adds no prop at all.
 */
import type { liveRegion as onPhone } from './live-region';

export const liveRegion: typeof onPhone = (live) => (live === undefined ? {} : { 'aria-live': live });
