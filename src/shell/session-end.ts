import { clearLocalAccountData, isUnsent, resetTargetData } from '@/core/account-data';
import { appConfig } from '@/core/app-config';
import { KEYS, storage } from '@/core/storage';
import { getTarget } from '@/core/target';
import { watchOtherTabs } from '@/platform/storage/key-value-store';
import { logFailure } from '@/services/diagnostics-log';
import { notifySessionEnded } from '@/services/session-handlers';
import { clearToken, holdsToken } from '@/services/token-store';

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
  notifySessionEnded();
  for (const reset of [...resets]) {
    try {
      reset();
    } catch (error) {
      // The others must still forget.
      logFailure('session.end', error);
    }
  }
}

/**
 * What goes even when the same account may come back: who was signed in, and what the next sign-in asks anew or the
 * gateway tells again. The log must not reach the gateway in another learner's name.
 */
const GONE_WITH_SIGN_IN: readonly string[] = [
  'account.',
  'diagnostics.',
  KEYS.onboarded,
  KEYS.onboardingStep,
  KEYS.email,
  KEYS.target,
  KEYS.pathEnabled,
  KEYS.contentCache,
];

function eraseAfter(why: SessionEnd) {
  const account = storage.getText(KEYS.account);
  if (why === 'expired') {
    const author = account ?? storage.getText(KEYS.draftsAccount) ?? '';
    if (storage.getBoolean(KEYS.onboarded)) storage.set(KEYS.waitingTarget, getTarget());
    const wasStudying = storage.getText(KEYS.waitingTarget) !== undefined;
    const isGone = (key: string) => !wasStudying || GONE_WITH_SIGN_IN.some((gone) => key.startsWith(gone));
    clearLocalAccountData((key) => isUnsent(key) || !isGone(key));
    if (storage.keys().some(isUnsent)) storage.set(KEYS.draftsAccount, author);
  } else if (why === 'replaced' && account === undefined) {
    // What went wrong before the sign-in can only be reported after it.
    clearLocalAccountData((key) => key === KEYS.diagnostics);
  } else {
    clearLocalAccountData();
  }
}

/** A sign-in has run out, and what the learner did waits on this device for the same account. */
export const awaitsSignIn = () => storage.getText(KEYS.draftsAccount) !== undefined;

export const endLocalSession = (why: SessionEnd) => endSession(() => eraseAfter(why));

/** Ends the session in memory and leaves what is stored: another tab, or the next session, lives on it. */
export const dropSession = () => endSession(resetTargetData);

/** Tabs share their data. Once another has signed somebody out or in, they are no longer this tab's to use or erase. */
export const followOtherTabs = () =>
  watchOtherTabs((key) => {
    // A tab without a session has none to end, and its learner may be typing their code.
    if (key === KEYS.account && (holdsToken() || appConfig.dataSource !== 'http')) dropSession();
  });
