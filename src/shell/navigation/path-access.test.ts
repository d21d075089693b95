/*
 * Covers answers about path access that come late, fail, or arrive after the language, the session
 * or the configuration has changed. The tests share the module's state: the second one starts from
 * the open path that the first one leaves behind.
 */
import { act, renderHook } from '@testing-library/react-native';
import { appConfig } from '@/core/app-config';
import { applyRemoteConfig } from '@/core/remote-config';
import { KEYS, storage } from '@/core/storage';
import { setTarget } from '@/core/target';
import { services } from '@/services';
import { endLocalSession } from '../session-end';
import { isPathEnabled, refreshPathAccess, useFreshPathAccess } from './path-access';

const access = jest.spyOn(services.path, 'access');

/** Answers in the order in which the test wants them. */
function hold() {
  // Each question adds its own resolver, so `answers[0]` settles the oldest one.
  const answers: ((enabled: boolean) => void)[] = [];
  access.mockImplementation(() => new Promise((resolve) => answers.push((enabled) => resolve({ enabled }))));
  return answers;
}

it('files an answer under the language that it was asked for', async () => {
  const answers = hold();
  const english = refreshPathAccess();
  // The change of language sends a question of its own, but the English one was first and stays
  // `answers[0]`.
  setTarget('es');
  answers[0]?.(true);
  await english;
  // Spanish has no answer yet and counts as closed, while the late one was stored for English
  // alone.
  expect([isPathEnabled(), storage.getBoolean('path.enabled.en')]).toEqual([false, true]);
  setTarget('en');
  expect(isPathEnabled()).toBe(true);
});

it('keeps the last answer when there is none, and forgets it with the learner', async () => {
  access.mockRejectedValue(new Error('offline'));
  await refreshPathAccess();
  expect(isPathEnabled()).toBe(true);

  const answers = hold();
  const late = refreshPathAccess();
  endLocalSession('left');
  expect(isPathEnabled()).toBe(false);
  answers[0]?.(true);
  await late;
  // The answer belongs to a session that has ended, so it is neither published nor stored.
  expect([isPathEnabled(), storage.getBoolean(KEYS.pathEnabled)]).toEqual([false, undefined]);
});

it('asks again until the first configuration and the first answer have come', async () => {
  jest.useFakeTimers();
  // Only with this data source does access wait for a stored configuration.
  jest.replaceProperty(appConfig, 'dataSource', 'http');
  const offline = new Error('offline');
  jest
    .spyOn(services.config, 'fetch')
    .mockRejectedValueOnce(offline)
    .mockResolvedValue({ path: { access: 'all' } });
  access.mockReset().mockRejectedValueOnce(offline).mockResolvedValue({ enabled: true });
  renderHook(() => useFreshPathAccess(true));
  await act(() => jest.advanceTimersByTimeAsync(1000));
  // One second is less than the 15 seconds between two attempts, so only the failed first one has
  // run.
  expect(isPathEnabled()).toBe(false);
  // Another 60 seconds hold four rounds of the timer, enough to get past one lost configuration
  // and one lost answer.
  await act(() => jest.advanceTimersByTimeAsync(60_000));
  expect(isPathEnabled()).toBe(true);
  access.mockClear();
  await act(() => jest.advanceTimersByTimeAsync(60_000));
  // A stored answer stops the timer.
  expect(access).not.toHaveBeenCalled();
});

it('keeps a path closed that the configuration closes while the question is still out', async () => {
  jest.replaceProperty(appConfig, 'dataSource', 'http');
  applyRemoteConfig({ path: { access: 'all' } });
  const answers = hold();
  const older = refreshPathAccess();
  applyRemoteConfig({ path: { access: 'off' } });
  // With access 'off' the service isn't asked at all, so `answers[0]` still belongs to the older
  // question.
  await refreshPathAccess();
  answers[0]?.(true);
  await older;
  // The older answer said yes, but the configuration is looked at again before it is stored.
  expect(isPathEnabled()).toBe(false);
});
