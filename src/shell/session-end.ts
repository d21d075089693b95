import { clearLocalAccountData, isExamDraft, resetTargetData } from '@/core/account-data';
import { KEYS, storage } from '@/core/storage';
import { watchOtherTabs } from '@/platform/key-value-store';
import { logFailure } from '@/services/diagnostics-log';
import { clearToken } from '@/services/token-store';

/**
 * Why a session ends: the gateway no longer knows the token; the learner signs out or deletes the account; or another
 * account signs in.
 */
type SessionEnd = 'expired' | 'left' | 'replaced';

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

function endSession(erase: () => void) {
  session += 1;
  clearToken();
  erase();
  for (const reset of [...resets]) {
    try {
      reset();
    } catch (error) {
      // The others must still forget.
      logFailure('session.end', error);
    }
  }
}

function eraseAfter(why: SessionEnd) {
  const account = storage.getText(KEYS.account);
  if (why === 'expired') {
    // An essay written without a connection exists nowhere else. It waits for the same learner's next sign-in.
    const author = account ?? storage.getText(KEYS.draftsAccount) ?? '';
    clearLocalAccountData(isExamDraft);
    if (storage.keys().some(isExamDraft)) storage.set(KEYS.draftsAccount, author);
  } else if (why === 'replaced' && account === undefined) {
    // What went wrong before the sign-in can only be reported after it.
    clearLocalAccountData((key) => key === KEYS.diagnostics);
  } else {
    clearLocalAccountData();
  }
}

export function endLocalSession(why: SessionEnd) {
  endSession(() => eraseAfter(why));
}

/** Ends the session in memory and leaves what is stored: another tab, or the next session, lives on it. */
export const dropSession = () => endSession(resetTargetData);

/** Tabs share their data. Once another has signed somebody out or in, they are no longer this tab's to use or erase. */
export const followOtherTabs = () =>
  watchOtherTabs((key) => {
    if (key === KEYS.account) dropSession();
  });
