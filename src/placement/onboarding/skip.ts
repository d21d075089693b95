import { KEYS, storage } from '@/core/storage';
import { services } from '@/services';
import { logFailure } from '@/services/diagnostics-log';
import { currentSession, onSessionEnd } from '@/shell/session-end';
import { forgetHandedIn } from '../handed-in';
import { resetPlacementSession } from '../placement-session';

export type SkipReason = 'later' | 'cant_read';

let lastReason: SkipReason | null = null;

/** Why the test was skipped; not known any more after a restart. */
export const skipReason = () => lastReason;

export function clearSkipReason() {
  lastReason = null;
}
onSessionEnd(clearSkipReason);

/** Ends the run and tells the gateway. The test counts as skipped whether the gateway hears of it or not. */
export async function sendSkip(reason: SkipReason): Promise<void> {
  const session = currentSession();
  lastReason = reason;
  storage.set(KEYS.placementSkipped, true);
  forgetHandedIn();
  services.audio.stop();
  // At once: a take that still waits for its turn would reach the gateway after the skip, and begin another run.
  resetPlacementSession();
  try {
    await services.placement.skip(reason);
  } catch {
    if (session !== currentSession()) return;
    await services.placement.skip(reason).catch((error: unknown) => logFailure('placement.skip', error));
  }
}

export function takeBackSkip() {
  storage.remove(KEYS.placementSkipped);
  clearSkipReason();
}
