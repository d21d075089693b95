import { getConfig } from '@/core/remote-config';
import { KEYS, storage } from '@/core/storage';
import { standInAppState } from '@/platform/testing/stand-in-app-state';
import { services } from '@/services';
import { refreshConfig, restoreConfig, startConfigSync } from './remote-config-sync';

const fetch = jest.spyOn(services.config, 'fetch');
const setAppState = standInAppState();

it('asks at the start and whenever the learner comes back, at most once a minute unless it has to', async () => {
  jest.useFakeTimers();
  // A `null` answer ends `fetchConfig` before it applies or stores a thing, so this case only
  // counts calls.
  fetch.mockResolvedValue(null);
  startConfigSync();
  const comeBackAfter = (ms: number) => {
    jest.advanceTimersByTime(ms);
    setAppState('active');
    return fetch.mock.calls.length;
  };
  // After 59,999 ms the gap of 60,000 isn't reached and the count stays at 1; one more millisecond
  // reaches it, and `>=` lets the second fetch through.
  expect([comeBackAfter(59_999), comeBackAfter(1)]).toEqual([1, 2]);
  await refreshConfig(true);
  expect(fetch).toHaveBeenCalledTimes(3);
});

it('keeps what the gateway said last, through a failure and a restart, but for a maintenance that may be over', async () => {
  fetch.mockResolvedValueOnce({ default_reminder_time: '07:05', flags: { maintenance: true } });
  await refreshConfig(true);
  fetch.mockRejectedValueOnce(new Error('offline'));
  await refreshConfig(true);
  expect(getConfig()).toMatchObject({ defaultReminderTime: '07:05', flags: { maintenance: true } });
  // Reading the stored text again plays the restart: the reviver drops `maintenance`, and 07:05
  // stays.
  restoreConfig();
  expect(getConfig()).toMatchObject({ defaultReminderTime: '07:05', flags: { maintenance: false } });
  // Text cut off in the middle makes `JSON.parse` throw, and the `null` applied then brings back
  // the default of 20:00.
  storage.set(KEYS.remoteConfig, '{"default_rem');
  restoreConfig();
  expect(getConfig().defaultReminderTime).toBe('20:00');
});
