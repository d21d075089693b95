/*
 * Walks from the microphone screen to the foundation screen and checks what happens when answers
 * come late, fail or never come. The permission, the completion call and the learning path's
 * access are mocked, so each test decides when they settle. The main rule is that the onboarding
 * ends once, and only for a learner who is still there.
 */
import { router, Stack } from 'expo-router';
import { act, renderRouter, screen } from 'expo-router/testing-library';
import { i18n } from '@/core/i18n';
import { applyRemoteConfig } from '@/core/remote-config';
import { KEYS, storage } from '@/core/storage';
import { standInAppState } from '@/platform/testing/stand-in-app-state';
import { services } from '@/services';
import { accountState } from '../auth/account-state';
import { peekGoalFirst } from '../navigation/home-routing';
import { later, pass, press } from '../testing/walk';
import { FoundationWelcomeScreen } from './foundation-welcome-screen';
import { MicScreen } from './mic-screen';

const setAppState = standInAppState();
const request = jest.spyOn(services.mic, 'request');
const complete = jest.spyOn(services.profile, 'completeOnboarding');

beforeEach(async () => {
  await i18n.changeLanguage('en');
  complete.mockClear();
  for (const key of storage.keys()) storage.remove(key);
  // With level 0 the foundation comes right after the microphone, and it is the only other screen
  // registered here.
  storage.set(KEYS.selfReport, 0);
  applyRemoteConfig({ path: { access: 'all' } });
  renderRouter(
    { _layout: () => <Stack />, mic: MicScreen, foundation: FoundationWelcomeScreen },
    { initialUrl: '/mic' },
  );
  await pass(0);
});

it('shows a way on when the permission can’t be asked for', async () => {
  // The screen turns a request that throws into a denial, so the learner gets the same banner and
  // can still choose "Later".
  request.mockRejectedValueOnce(new Error('no microphone'));
  await press('Allow microphone');
  screen.getByText('The microphone is off');
  screen.getByRole('button', { name: 'Later' });
});

it('stops saying that the microphone is off once it has been allowed in the settings', async () => {
  const status = jest.spyOn(services.mic, 'status').mockResolvedValue('denied');
  const comeBack = async () => {
    act(() => setAppState('active'));
    await pass(0);
  };
  request.mockResolvedValueOnce('denied');
  await press('Allow microphone');
  // Coming back isn't enough by itself: the status is still "denied" on this first return, so the
  // banner must stay. Only the second return, with "granted", may remove it.
  await comeBack();
  screen.getByText('The microphone is off');
  status.mockResolvedValue('granted');
  await comeBack();
  expect(screen.queryByText('The microphone is off')).toBeNull();
});

it('ends the onboarding once, however often it is told to, when the learning path has answered', async () => {
  // Both promises are settled by hand, so that "Later" is pressed while the system still asks, and
  // "Continue" twice while the path hasn't answered.
  const permission = later<'granted'>();
  const access = later<{ enabled: boolean }>();
  request.mockReturnValueOnce(permission.promise);
  jest.spyOn(services.path, 'access').mockReturnValueOnce(access.promise);
  await press('Allow microphone');
  await press('Later');
  await press('Continue');
  await press('Continue');
  // This grant arrives after the learner has left with "Later" and must not move them on a second
  // time.
  await permission.arrive('granted');
  // Two presses have made one completion call, but the account doesn't count as onboarded until
  // the path answers.
  expect([complete.mock.calls.length, accountState()]).toEqual([1, 'signedOut']);
  await access.arrive({ enabled: false });
  expect(accountState()).toBe('onboarded');
});

it('doesn’t end the onboarding under a learner who has gone back', async () => {
  const access = later<{ enabled: boolean }>();
  jest.spyOn(services.path, 'access').mockReturnValueOnce(access.promise);
  await press('Later');
  await press('Continue');
  // The learner goes back before the answer arrives, so the foundation screen's pending work must
  // come to nothing.
  act(() => router.back());
  screen.getByRole('button', { name: 'Later' });
  await access.arrive({ enabled: false });
  expect(accountState()).toBe('signedOut');
});

it('lets nobody wait for a request that hangs, and still has the path’s goal open first', async () => {
  // This promise never settles, so only a time limit can end the wait, and the goal must be opened
  // first without the path's answer.
  jest.spyOn(services.path, 'access').mockReturnValueOnce(new Promise(() => {}));
  await press('Later');
  await press('Continue');
  await pass(2000);
  expect([accountState(), peekGoalFirst()]).toEqual(['onboarded', true]);
});
