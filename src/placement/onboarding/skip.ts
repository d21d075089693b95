import { KEYS, storage } from '@/core/storage';
import { getTarget } from '@/core/target';
import { services } from '@/services';
import { logFailure } from '@/services/diagnostics-log';
import { currentSession, onSessionEnd } from '@/shell/session-end';
import { skipRun } from '../placement-session';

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
  lastReason = reason;
  storage.set(KEYS.placementSkipped, true);
  services.audio.stop();
  await skipRun(() => tellGateway(reason));
}

async function tellGateway(reason: SkipReason) {
  const session = currentSession();
  const target = getTarget();
  try {
    await services.placement.skip(reason);
  } catch {
    if (session !== currentSession() || target !== getTarget()) return;
    await services.placement.skip(reason).catch((error: unknown) => logFailure('placement.skip', error));
  }
}

export function takeBackSkip() {
  storage.remove(KEYS.placementSkipped);
  clearSkipReason();
}
