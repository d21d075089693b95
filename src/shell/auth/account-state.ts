import { useSyncExternalStore } from 'react';
import { appConfig } from '@/core/app-config';
import { i18n } from '@/core/i18n';
import { createListeners } from '@/core/listeners';
import { KEYS, storage } from '@/core/storage';
import { setTarget } from '@/core/target';
import { onAppStateChange } from '@/platform/app-state';
import { showMessage } from '@/platform/dialogs';
import { services } from '@/services';
import type { SignedIn } from '@/services/auth.types';
import { hasCode, leavesDoubt } from '@/services/errors';
import { notifySignedIn } from '@/services/session-handlers';
import { getToken, setToken } from '@/services/token-store';
import { saveCompletion } from '../onboarding/pending-saves';
import { restoreAnswers, restoreOnboarding } from '../onboarding/steps';
import { currentSession, dropSession, endLocalSession, onSessionEnd } from '../session-end';

/**
 * Where the learner stands. It is stored, and only this module moves it on:
 *
 * | state            | token | `KEYS.onboarded` | `LANGUAGES_UNKNOWN` | the learner                                   |
 * | ---------------- | ----- | ---------------- | ------------------- | --------------------------------------------- |
 * | signedOut        | no    | any              | any                 | signs in; what is stored waits                |
 * | languagesUnknown | yes   | no               | yes                 | knows the app, but not yet on this device     |
 * | onboarding       | yes   | no               | no                  | answers the questions of the onboarding       |
 * | onboarded        | yes   | yes              | any                 | uses the app                                  |
 *
 * Whose data these are decides what a sign-in keeps. `KEYS.account` names the account that is signed in, or whose token
 * can't be read; after a 401 `KEYS.draftsAccount` names it, and `KEYS.waitingTarget` what it was studying. While
 * `KEYS.deletionAsked` stands, a 401 means that the account is deleted. `LATEST_TOKEN_MARK` tells a browser's tab that
 * another has signed in since: its own 401 then erases nothing.
 */
export type AccountState = 'signedOut' | 'languagesUnknown' | 'onboarding' | 'onboarded';

const LANGUAGES_UNKNOWN = 'account.languagesUnknown';
const LATEST_TOKEN_MARK = 'account.latestTokenMark';

const { subscribe, notify } = createListeners();
storage.watch(() => notify());
onSessionEnd(notify);

let isDeleting = false;
/** A deletion has failed, and nobody knows whether the account is still there. */
const isDeletionInDoubt = () => !isDeleting && storage.getBoolean(KEYS.deletionAsked);

const isOnboarded = () => storage.getBoolean(KEYS.onboarded) ?? false;
const storedAccount = () => storage.getText(KEYS.account);
/** Tells one token from another, and gives nothing of it away. */
const markOf = (token: string) => [...token].reduce((mark, sign) => (mark * 31 + sign.charCodeAt(0)) % 999_983, 0);

function isSignedIn(): boolean {
  if (getToken()) return true;
  // Sample data need no token.
  return appConfig.dataSource !== 'http' && (storedAccount() !== undefined || isOnboarded());
}

/** Without a token that can be read the learner is signed out, but their data wait for whoever signs in next. */
export function accountState(): AccountState {
  if (!isSignedIn()) return 'signedOut';
  if (isOnboarded()) return 'onboarded';
  return storage.getBoolean(LANGUAGES_UNKNOWN) ? 'languagesUnknown' : 'onboarding';
}

function watch(listener: () => void): () => void {
  const stop = subscribe(listener);
  // A phone that was locked at the start gives out the token once it is in use.
  const stopWaiting = onAppStateChange(listener);
  return () => {
    stop();
    stopWaiting();
  };
}

export const useAccountState = () => useSyncExternalStore(watch, accountState, accountState);

/** Changes whenever a session ends or begins. */
export const useSession = () => useSyncExternalStore(subscribe, currentSession, currentSession);

/** Opens the app's own routes; where the learner lands is decided at the start address. */
export function finishOnboarding() {
  storage.set(KEYS.onboarded, true);
  storage.remove(LANGUAGES_UNKNOWN);
  storage.remove(KEYS.waitingTarget);
}

/** Opens the app in the language that the learner was studying when their sign-in ran out, else in the account's. */
function goOnStudying(accountTarget?: string) {
  const target = storage.getText(KEYS.waitingTarget) ?? accountTarget;
  if (target) setTarget(target);
  finishOnboarding();
}

/** Gives the device to the account that the gateway has let in. */
export function signIn({ account, token, onboarded, onboarding }: SignedIn) {
  const isTheirs = (key: string) => [account.id, account.email].some((name) => name && name === storage.getText(key));
  // What an account left here is newer than the gateway's record, unless it has finished its onboarding elsewhere.
  const goesOn = isTheirs(KEYS.account) && (isOnboarded() || !onboarded);
  // What is in memory may be somebody else's even then: a tab can miss that another has changed the account.
  if (goesOn) dropSession();
  else endLocalSession(isTheirs(KEYS.account) || isTheirs(KEYS.draftsAccount) ? 'expired' : 'replaced');

  storage.remove(KEYS.draftsAccount);
  storage.remove(KEYS.deletionAsked);
  // The code is used up.
  storage.remove(KEYS.email);
  // Where a sign-in ran out, the gateway may have missed the end of the onboarding.
  const wasStudying = storage.getText(KEYS.waitingTarget) !== undefined;
  if (onboarded && !goesOn) storage.set(LANGUAGES_UNKNOWN, true);
  storage.set(KEYS.account, account.id);
  if (token !== null) {
    storage.set(LATEST_TOKEN_MARK, markOf(token));
    setToken(token);
  }

  if (!goesOn) {
    if (wasStudying) {
      goOnStudying();
    } else if (onboarded && onboarding) {
      restoreAnswers(onboarding);
      goOnStudying(onboarding.target);
    } else if (onboarding) {
      restoreOnboarding(onboarding);
    }
  }
  if (isOnboarded() && !onboarded) void saveCompletion();
  notify();
  notifySignedIn();
}

/** An account without saved answers studies what it is enrolled in. Fails until the gateway has told. */
export async function learnLanguages(): Promise<void> {
  const session = currentSession();
  const { items } = await services.enrollment.list();
  if (session !== currentSession() || accountState() !== 'languagesUnknown') return;
  goOnStudying(items[0]?.target);
}

/** The gateway has refused the token. A tab that has signed in since holds a newer one, and keeps the data. */
export function expireSession() {
  const latest = storage.getNumber(LATEST_TOKEN_MARK);
  if (latest !== undefined && latest !== markOf(getToken() ?? '')) return dropSession();
  if (isDeletionInDoubt()) showMessage(i18n.t('me.deleteFailed.title'), i18n.t('me.deleteFailed.maybeDone'));
  endLocalSession(storage.getBoolean(KEYS.deletionAsked) ? 'left' : 'expired');
}

/** Doesn't wait for the gateway: a learner who closes the app meanwhile must leave nothing behind. */
export function signOut(why: 'left' | 'expired' = 'left') {
  void services.profile.signOut();
  endLocalSession(why);
}

/**
 * Ends the session once the gateway has deleted the account. A deleted account answers every request with a 401, so
 * from here on one erases everything, until the account is known to be still there.
 */
async function askToDelete(): Promise<void> {
  const session = currentSession();
  const isSameSession = () => session === currentSession();
  const wasInDoubt = storage.getBoolean(KEYS.deletionAsked);
  storage.set(KEYS.deletionAsked, true);
  try {
    await services.profile.deleteAccount();
  } catch (error) {
    if (!isSameSession()) throw error;
    if (leavesDoubt(error)) {
      await services.profile.get().catch((answer: unknown) => {
        throw hasCode(answer, 'unauthorized') ? answer : error;
      });
    }
    if (isSameSession() && (leavesDoubt(error) || !wasInDoubt)) storage.remove(KEYS.deletionAsked);
    throw error;
  }
  if (isSameSession()) endLocalSession('left');
}

export async function deleteAccount(): Promise<void> {
  isDeleting = true;
  await askToDelete().finally(() => {
    isDeleting = false;
  });
}

/**
 * Ends the doubt about a deletion if the account is still there. Else a sign-in that runs out weeks later would erase
 * the learner's unsent work. Never fails.
 */
export async function settleDeletion(): Promise<void> {
  const session = currentSession();
  const isInDoubt = () => session === currentSession() && isDeletionInDoubt();
  if (!isInDoubt()) return;
  const profile = await services.profile.get().catch(() => null);
  if (profile && isInDoubt()) storage.remove(KEYS.deletionAsked);
}
