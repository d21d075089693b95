import { clearLocalAccountData } from '@/core/account-data';
import { logFailure } from '@/services/diagnostics-log';
import { clearToken } from '@/services/token-store';

/** Why a session ends: the gateway no longer knows the token, or the learner signs out or deletes the account. */
type SessionEnd = 'expired' | 'left';

const resets = new Set<() => void>();
let session = 0;

/** Registers what a store forgets when the session ends; returns the function that takes it back. */
export function onSessionEnd(reset: () => void): () => void {
  resets.add(reset);
  return () => {
    resets.delete(reset);
  };
}

/** Tells one session from the next: work that began under another number no longer concerns this learner. */
export const currentSession = () => session;

export function endLocalSession(why: SessionEnd) {
  session += 1;
  clearToken();
  // An essay written without a connection exists nowhere else. It may wait for the same learner's next sign-in.
  clearLocalAccountData({ keepExamDrafts: why === 'expired' });
  for (const reset of [...resets]) {
    try {
      reset();
    } catch (error) {
      // The others must still forget.
      logFailure('session.end', error);
    }
  }
}
