import { isAppActive, onAppStateChange } from '@/platform/app-state';

let activeMs = 0;
let lookedAt = performance.now();
let wasActive = isAppActive();

function look() {
  const now = performance.now();
  if (wasActive) activeMs += now - lookedAt;
  lookedAt = now;
  wasActive = isAppActive();
}
onAppStateChange(look);

/**
 * A clock in milliseconds that rests while the learner doesn't see the app, and while the phone sleeps. Two of its
 * readings tell how long somebody has worked on something.
 */
export function activeNow(): number {
  look();
  return Math.round(activeMs);
}
