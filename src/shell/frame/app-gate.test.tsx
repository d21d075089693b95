/*
 * Drives the gate and the update note by applying remote configs to them, with the running version
 * fixed at 1.2.3. The gate has to hide the screens beneath without unmounting them, and its retry
 * has to fetch the config only once at a time. Texts are looked up in English, so the language is
 * set before each test.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Text } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { i18n } from '@/core/i18n';
import { applyRemoteConfig } from '@/core/remote-config';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import { UpdateNote } from '../updates/update-note';
import { AppGate } from './app-gate';

jest.mock('expo-constants', () => ({ expoConfig: { version: '1.2.3' } }));

beforeEach(() => i18n.changeLanguage('en'));
const metrics = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 0, bottom: 0, left: 0, right: 0 } };
const show = (element: ReactNode) => render(<SafeAreaProvider initialMetrics={metrics}>{element}</SafeAreaProvider>);
/**
 * The void keeps the callback from returning a promise, so act stays synchronous and the new
 * config is drawn when it returns.
 */
const configure = (raw: object) => act(() => void applyRemoteConfig(raw));
const STORE = { update_url_android: 'https://example.org/app' };

// The last column lists the buttons: an empty list is a closed app without any, null an open one.
// Version 1.10.0 is above 1.2.3 only when the parts are compared as numbers, and a minimum equal
// to the running version closes nothing.
it.each([
  ['maintenance, also of a version too old', { flags: { maintenance: true }, min_version: '2.0.0' }, ['Try again']],
  ['a version too old', { min_version: '1.10.0', ...STORE }, ['Update']],
  ['one that the store can’t be opened for', { min_version: '1.10.0' }, []],
  ['nothing', { min_version: '1.2.3' }, null],
])('closes the app for %s', (_case, raw, buttons) => {
  show(
    <AppGate>
      <Text>lesson</Text>
    </AppGate>,
  );
  configure(raw);
  expect(screen.queryByText('lesson') !== null).toBe(buttons === null);
  // It only lies beneath.
  screen.getByText('lesson', { includeHiddenElements: true });
  expect(screen.queryAllByRole('button').map((button) => button.props['accessibilityLabel'])).toEqual(buttons ?? []);
});

it('says that there is no connection, and opens once the gateway answers, with one question for two presses', async () => {
  configure({ flags: { maintenance: true } });
  show(<AppGate>{null}</AppGate>);
  const fetch = jest.spyOn(services.config, 'fetch').mockRejectedValueOnce(new ServiceError('network'));
  fetch.mockResolvedValue({});
  // The second press comes while the first fetch is still under way and must not start another.
  // The count runs on over both rounds: 1 after the failure, 2 after the answer.
  const pressTwice = async () => {
    fireEvent.press(screen.getByRole('button'));
    await act(async () => fireEvent.press(screen.getByRole('button')));
    return fetch.mock.calls.length;
  };
  expect(await pressTwice()).toBe(1);
  screen.getByText(/^Could not connect/);
  expect(await pressTwice()).toBe(2);
  expect(screen.queryByRole('button')).toBeNull();
});

it('tells of each new version until it is put aside', () => {
  configure({ latest_version: '1.2.3', ...STORE });
  show(<UpdateNote />);
  expect(screen.queryByText(/^Version/)).toBeNull();
  // Putting 1.3.0 aside must not silence 1.4.0, which is announced even though its config brings
  // no store address.
  configure({ latest_version: '1.3.0', ...STORE });
  screen.getByRole('button', { name: 'Update' });
  fireEvent.press(screen.getByRole('button', { name: 'Later' }));
  expect(screen.queryByText(/^Version/)).toBeNull();
  configure({ latest_version: '1.4.0' });
  screen.getByText('Version 1.4.0 is available.');
});
