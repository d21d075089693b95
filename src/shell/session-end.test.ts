/*
 * Checks what the end of a session erases and what it leaves: keys in storage, the token, the
 * registered stores and the sample data. The tests fill these, call `endLocalSession`, and look at
 * what remains; one covers the finished-feature note by itself.
 */
import { KEYS, storage } from '@/core/storage';
import { services } from '@/services';
import { getToken, setToken } from '@/services/token-store';
import { reportFeatureDone, takeFeatureDone } from './navigation/feature-done';
import { currentSession, endLocalSession, onSessionEnd } from './session-end';

it.each([
  ['expired', ['a.new.setting', KEYS.draftsAccount, 'exam.draft.1', KEYS.locale, KEYS.waitingTarget]],
  ['left', [KEYS.locale]],
] as const)('a session that %s leaves only %j on the phone', (why, kept) => {
  setToken('token');
  for (const key of [KEYS.email, KEYS.onboardingStep, 'a.new.setting', 'exam.draft.1']) storage.set(key, 'x');
  // An expired session keeps settings such as `a.new.setting` only for a learner who was studying,
  // and this flag also makes it write the waiting target.
  storage.set(KEYS.onboarded, true);
  storage.set(KEYS.locale, 'vi');
  const session = currentSession();
  endLocalSession(why);
  expect(storage.keys().sort()).toEqual(kept);
  expect(getToken()).toBeNull();
  expect(currentSession()).not.toBe(session);
});

it('lets every store forget, whatever happens to another', () => {
  const unregister = onSessionEnd(() => {
    throw new Error('stuck');
  });
  const last = jest.fn();
  onSessionEnd(last);
  reportFeatureDone('scene', 1.4, 's2', 10);
  endLocalSession('left');
  // Taken back so that the sessions ended by later tests don't run into this error.
  unregister();
  expect(last).toHaveBeenCalledTimes(1);
  expect(takeFeatureDone('scene', 0)).toBeNull();
});

it('hands the word about a finished feature only to the lesson that waits for it', () => {
  reportFeatureDone('scene', 1.4, 's2', 10);
  // Wrong feature, too old (10 is before 11), wrong ref: a miss leaves the note in place, and the
  // first match uses it up.
  expect([takeFeatureDone('game', 0), takeFeatureDone('scene', 11), takeFeatureDone('scene', 0, 's1')]).toEqual([
    null,
    null,
    null,
  ]);
  expect(takeFeatureDone('scene', 10, 's2')).toEqual({ feature: 'scene', score: 1, ref: 's2', at: 10 });
  expect(takeFeatureDone('scene', 10, 's2')).toBeNull();
});

it('lets the sample data forget the learner, even what was still under way', async () => {
  const { upsert, list } = services.enrollment;
  const late = upsert({ target: 'yue', selfReport: 1 });
  endLocalSession('left');
  await late;
  expect((await list()).items.map(({ target }) => target)).toEqual(['en']);
});
