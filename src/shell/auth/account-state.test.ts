/*
 * Checks what a sign-in, a 401, a sign-out and a deletion leave on the device, and which account
 * state follows. The tests drive `account-state` through the app's own storage and token store,
 * while spies stand in for the gateway's answers. The order of calls is the point of most cases:
 * what one session has stored is looked at again after the next account, or the same one, signs
 * in. Each test starts from a session that was ended as left, which erases what the one before it
 * stored.
 */
import { Alert } from 'react-native';
import { appConfig } from '@/core/app-config';
import { KEYS, storage } from '@/core/storage';
import { getLearnerL1, getTarget, setTarget } from '@/core/target';
import { services } from '@/services';
import type { SignedIn } from '@/services/auth.types';
import { ServiceError } from '@/services/errors';
import type { EnrollmentList } from '@/services/http/account/enrollment.records';
import { PROFILE } from '@/services/mock/account/profile';
import * as tokens from '@/services/token-store';
import { saveAnswer, sendAnswers } from '../onboarding/pending-saves';
import { reopenStep } from '../onboarding/steps';
import { endLocalSession, onSessionEnd } from '../session-end';
import {
  accountState,
  deleteAccount,
  expireSession,
  finishOnboarding,
  learnLanguages,
  settleDeletion,
  signIn,
  signOut,
} from './account-state';

const DRAFT = 'exam.draft.a1.writing';
const ANSWERS = { target: 'yue', selfReport: 2, l1: 'en', goal: 'travel' } as const;
/**
 * `learnLanguages` reads just the `target` of the first item, hence the cast of so small a record.
 */
const ENROLLED = { items: [{ target: 'yue' }] } as EnrollmentList;

/**
 * Signs in an account that hasn't finished its onboarding and has no saved answers, unless `facts`
 * say otherwise. Each id has its own token, so the stored mark of the latest token differs between
 * accounts as well.
 */
const signInAs = (id: string, facts: Partial<SignedIn> = {}) =>
  signIn({
    ok: true,
    account: { id, email: `${id}@example.org` },
    token: `token of ${id}`,
    onboarded: false,
    ...facts,
  });

const list = jest.spyOn(services.enrollment, 'list');

beforeAll(() => {
  // With another data source a stored account would count as signed in without a token, and the
  // cases about lost tokens would prove nothing.
  jest.replaceProperty(appConfig, 'dataSource', 'http');
});
beforeEach(() => endLocalSession('left'));

it('opens the app with the languages that the account said', () => {
  signInAs('lan', { onboarded: true, onboarding: ANSWERS });
  expect([accountState(), getTarget(), getLearnerL1()]).toEqual(['onboarded', 'yue', 'en']);
});

it.each(['network', 'server_error', 'maintenance', 'rate_limited', 'bad_response'] as const)(
  'guesses no language after "%s"',
  async (code) => {
    // Onboarded, but without saved answers: `signIn` can restore no language and marks the
    // languages as unknown.
    signInAs('lan', { onboarded: true });
    // The answers are used up in order: the first call fails, the retry succeeds.
    list.mockRejectedValueOnce(new ServiceError(code)).mockResolvedValueOnce(ENROLLED);
    await expect(learnLanguages()).rejects.toMatchObject({ code });
    expect(accountState()).toBe('languagesUnknown');
    await learnLanguages();
    expect([accountState(), getTarget()]).toEqual(['onboarded', 'yue']);
  },
);

it('doesn’t give the next learner the languages of the last', async () => {
  signInAs('lan', { onboarded: true });
  list.mockResolvedValueOnce(ENROLLED);
  // Not awaited on purpose. The call has noted lan's session and waits for the list while minh
  // signs in; the session has then changed, so the late answer is dropped. No target is set for
  // minh, and `getTarget` gives 'en'.
  const late = learnLanguages();
  signInAs('minh', { onboarded: true });
  await late;
  expect([accountState(), getTarget()]).toEqual(['languagesUnknown', 'en']);
});

it.each([
  ['lan', '/mic', 1],
  ['minh', '/l1', 0],
])('keeps the answers of a token that is gone for their account alone: %s goes on at %s', async (id, step, sent) => {
  const save = jest.spyOn(services.profile, 'updateSettings').mockRejectedValue(new ServiceError('network'));
  signInAs('lan');
  storage.set(KEYS.onboardingStep, 'goal');
  await saveAnswer('goal', 'travel');
  // Takes the token away without ending the session, so `KEYS.account` still names lan. If lan
  // returns, the stored step and the unsent answer stay; for minh they are erased as a replaced
  // account's.
  tokens.clearToken();
  expect(accountState()).toBe('signedOut');
  // Drops the failed attempt of `saveAnswer` from the count but keeps the rejection, so the count
  // covers what is sent from the second sign-in on.
  save.mockClear();
  signInAs(id);
  await sendAnswers();
  expect([reopenStep(), save.mock.calls.length]).toEqual([step, sent]);
});

it('leads to the sign-in while the token can’t be read, and erases nothing', () => {
  signInAs('lan', { onboarded: true, onboarding: ANSWERS });
  setTarget('fr');
  const getToken = jest.spyOn(tokens, 'getToken').mockReturnValue(undefined);
  expect(accountState()).toBe('signedOut');
  getToken.mockRestore();
  // The stored account is still lan and onboarded, so this sign-in goes on with what is stored.
  // The 'yue' of the answers isn't restored over the newer 'fr'.
  signInAs('lan', { onboarded: true, onboarding: ANSWERS });
  expect([accountState(), getTarget()]).toEqual(['onboarded', 'fr']);
});

it.each([
  ['expired', 'lan', 'My essay'],
  ['expired', 'minh', undefined],
  ['left', 'lan', undefined],
] as const)('after a session that %s, %s finds of an exam’s draft: %s', (why, id, found) => {
  signInAs('lan', { onboarded: true });
  storage.set(DRAFT, 'My essay');
  endLocalSession(why);
  // An expired session keeps the draft at first even if minh comes next; it is the sign-in of
  // another account that erases it.
  expect(storage.keys().includes(DRAFT)).toBe(why === 'expired');
  signInAs(id, { onboarded: true });
  expect(storage.getText(DRAFT)).toBe(found);
});

// For lan the waiting 'fr' wins over the 'yue' of the answers, and over that of the enrolment in
// the second row. For minh what lan left is erased, and minh's own answers set 'yue'.
it.each([
  ['lan', ANSWERS, ['fr', 'work', 'work', 'work']],
  ['lan', undefined, ['fr', 'work', 'work', 'work']],
  ['minh', ANSWERS, ['yue', undefined, undefined, undefined]],
])('after a 401, the chosen language and unsent work wait for their account: %s', async (id, onboarding, found) => {
  const keys = ['blocks.draft.unit.write', 'unsent.reviews', `${KEYS.placementRun}.fr.stopped`];
  signInAs('lan', { onboarded: true, onboarding: ANSWERS });
  setTarget('fr');
  for (const key of keys) storage.set(key, 'work');
  expireSession();
  signInAs(id, { onboarded: true, onboarding });
  // The waiting target has already made lan onboarded at the sign-in, so `learnLanguages` fetches
  // the list but returns before it could set 'yue'.
  if (!onboarding) {
    list.mockResolvedValueOnce(ENROLLED);
    await learnLanguages();
  }
  expect([getTarget(), ...keys.map(storage.getText)]).toEqual(found);
});

it.each([ANSWERS, undefined])(
  'asks for no second onboarding when the gateway has missed the end of the first, and tells it again: %j',
  async (onboarding) => {
    const complete = jest.spyOn(services.profile, 'completeOnboarding').mockReset().mockResolvedValue();
    // The first attempt fails, which leaves the enrolment unsent when the session expires.
    const upsert = jest.spyOn(services.enrollment, 'upsert').mockRejectedValueOnce(new ServiceError('network'));
    signInAs('lan');
    setTarget('fr');
    await saveAnswer('enrolment', { target: 'fr', selfReport: 1 });
    finishOnboarding();
    expireSession();
    upsert.mockReset().mockResolvedValue({} as never);
    // `onboarded` stays false here, as the gateway never heard of the end. The waiting target
    // finishes the onboarding again on the device, and the mismatch makes `signIn` call
    // `saveCompletion`.
    signInAs('lan', { onboarding });
    await sendAnswers();
    expect([accountState(), getTarget(), complete.mock.calls.length]).toEqual(['onboarded', 'fr', 1]);
    // An account without its enrolment would open in the wrong language on the next device.
    expect(upsert).toHaveBeenCalledWith({ target: 'fr', selfReport: 1 });
  },
);

it('forgets what is in memory, but nothing stored, when the stored account signs in again', () => {
  signInAs('lan');
  storage.set(DRAFT, 'My essay');
  const forget = jest.fn();
  const unregister = onSessionEnd(forget);
  // The same account, not onboarded on either side, goes on: `signIn` calls `dropSession`, which
  // runs the listeners and leaves storage alone.
  signInAs('lan');
  // Comes before the check, so that a failure doesn't leave the listener registered for later
  // tests.
  unregister();
  expect([forget.mock.calls.length, storage.getText(DRAFT), accountState()]).toEqual([1, 'My essay', 'onboarding']);
});

it.each([
  ['token of lan', undefined],
  ['the token of an older tab', 'yue'],
])('after a 401 for %s, the stored language is %s', (token, target) => {
  signInAs('lan', { onboarded: true, onboarding: ANSWERS });
  // Replaces the token but not the mark that `signIn` stored. The token of lan still matches the
  // mark, so the 401 ends the stored session and its target goes. The older token doesn't match,
  // so just the memory is dropped and 'yue' stays.
  tokens.setToken(token);
  expireSession();
  expect([accountState(), storage.getText(KEYS.target)]).toEqual(['signedOut', target]);
});

it('leaves nothing behind before the gateway has answered a sign-out, which still carries the token', () => {
  const carried: unknown[] = [];
  // The promise never settles, so anything that waited for the gateway would never happen. Its
  // executor runs during the call and records the token of that moment, which shows that the
  // request goes out before the session ends.
  jest.spyOn(services.profile, 'signOut').mockImplementation(() => new Promise(() => carried.push(tokens.getToken())));
  signInAs('lan');
  storage.set(DRAFT, 'My essay');
  signOut();
  expect([carried, storage.keys()]).toEqual([['token of lan'], []]);
});

it('leaves nothing of a deleted account that met a 401 first, and everything of a later session', async () => {
  const remove = jest.spyOn(services.profile, 'deleteAccount');
  signInAs('lan');
  storage.set(DRAFT, 'My essay');
  // The 401 arrives while `KEYS.deletionAsked` is set, so `expireSession` erases the draft as for
  // a learner who left, where it would otherwise spare it.
  remove.mockImplementationOnce(async () => expireSession());
  await deleteAccount();
  expect(storage.keys()).toEqual([]);

  signInAs('lan');
  // Now another session begins before the deletion is confirmed. `askToDelete` notices the change
  // and doesn't end minh's session.
  remove.mockImplementationOnce(async () => signInAs('minh'));
  await deleteAccount();
  expect(accountState()).toBe('onboarding');
});

// The second column is how the profile request fails after the unclear deletion; null means that
// it succeeds. Only that success withdraws `KEYS.deletionAsked`, so in the other two rows the
// later 401 erases the draft and shows one message.
it.each([
  ['is gone', 'unauthorized', undefined],
  ['can’t be asked for', 'network', undefined],
  ['is still there', null, 'My essay'],
] as const)(
  'after a deletion in doubt, a 401 spares only the drafts of an account that is still there: this one %s',
  async (_, code, left) => {
    signInAs('lan');
    storage.set(DRAFT, 'My essay');
    jest.spyOn(services.profile, 'deleteAccount').mockRejectedValueOnce(new ServiceError('server_error'));
    jest
      .spyOn(services.profile, 'get')
      .mockImplementationOnce(async () => (code ? Promise.reject(new ServiceError(code)) : PROFILE));
    // An 'unauthorized' answer replaces the first error, since it tells more; a failed question
    // leaves the original 'server_error'.
    await expect(deleteAccount()).rejects.toMatchObject({ code: code === 'unauthorized' ? code : 'server_error' });
    const alert = jest.spyOn(Alert, 'alert').mockReset();
    expireSession();
    expect([storage.getText(DRAFT), alert.mock.calls.length]).toEqual([left, left ? 0 : 1]);
  },
);

it('spares the drafts again once an account whose deletion was in doubt has answered', async () => {
  signInAs('lan');
  const offline = new ServiceError('network');
  jest.spyOn(services.profile, 'deleteAccount').mockRejectedValueOnce(offline);
  // The first answer belongs to `deleteAccount` and leaves the doubt standing, the second to
  // `settleDeletion`, which ends it. The 401 after that counts as an ordinary expiry.
  jest.spyOn(services.profile, 'get').mockRejectedValueOnce(offline).mockResolvedValueOnce(PROFILE);
  await expect(deleteAccount()).rejects.toBe(offline);
  await settleDeletion();
  storage.set(DRAFT, 'My essay');
  expireSession();
  expect(storage.getText(DRAFT)).toBe('My essay');
});
