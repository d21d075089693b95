/*
 * Checks what clearing the local account data removes and what it leaves, and how stored answers
 * outside their range are read. The cases write straight into the shared storage, call the
 * function and look at what is left. That storage outlives a case, so it is emptied before each
 * one.
 */
import { clearLocalAccountData, isUnsent } from './account-data';
import { applyRemoteConfig, getConfig, setTargetTuning } from './remote-config';
import { getGoal, getSelfReport, KEYS, storage } from './storage';
import { getTargetPack, setTarget } from './target';

beforeEach(() => {
  for (const key of storage.keys()) storage.remove(key);
});

it.each([
  ['nothing', undefined, []],
  ['drafts', isUnsent, ['exam.draft.a1.writing']],
])('sparing %s, what the learner left goes and what belongs to the device stays', (_, spares, kept) => {
  storage.set(KEYS.locale, 'en');
  storage.set(KEYS.remoteConfig, '{}');
  storage.set(KEYS.guideVoice, false);
  storage.set(KEYS.onboarded, true);
  storage.set('content.cache.es', '{}');
  storage.set('exam.draft.a1.writing', 'My essay');
  clearLocalAccountData(spares);
  // `onboarded` and the content cache are gone in both rows; the draft survives only where
  // `isUnsent` spares it.
  expect(storage.keys().sort()).toEqual([KEYS.remoteConfig, ...kept, KEYS.guideVoice, KEYS.locale].sort());
  // A choice of false is still a choice, so it must not be mistaken for a missing one.
  expect(storage.getBoolean(KEYS.guideVoice)).toBe(false);
});

it('goes back to the built-in voice and thresholds, so that the next learner starts from nothing', () => {
  setTarget('es');
  applyRemoteConfig({});
  setTargetTuning({ score_good_min: 90 });
  clearLocalAccountData();
  expect(getTargetPack()).toMatchObject({ target: 'en', deviceTts: { ios: 'en-US' } });
  expect(getConfig().scoreGoodMin).toBe(75);
});

// Only whole levels from 0 to 3 count.
it.each([
  [0, 0],
  [3, 3],
  [4, null],
  [1.5, null],
  [-1, null],
])('reads a self-reported level of %s as %s', (stored, level) => {
  storage.set(KEYS.selfReport, stored);
  expect(getSelfReport()).toBe(level);
});

it('reads an unknown goal as "work" and leaves it stored', () => {
  storage.set(KEYS.goal, 'fame');
  expect(getGoal()).toBe('work');
  expect(storage.getText(KEYS.goal)).toBe('fame');
});
