import { renderRouter, screen } from 'expo-router/testing-library';
import { i18n } from '@/core/i18n';
import { applyRemoteConfig } from '@/core/remote-config';
import { isOnboarded, KEYS, storage } from '@/core/storage';
import { services } from '@/services';
import { later, pass, press } from '../testing/walk';
import { GoalScreen } from './goal-screen';
import { MicScreen } from './mic-screen';

const request = jest.spyOn(services.mic, 'request');
const complete = jest.spyOn(services.profile, 'completeOnboarding');

beforeEach(async () => {
  await i18n.changeLanguage('en');
  complete.mockClear();
  for (const key of storage.keys()) storage.remove(key);
  storage.set(KEYS.selfReport, 2);
  applyRemoteConfig({ path: { access: 'all' } });
  renderRouter({ mic: MicScreen, goal: GoalScreen }, { initialUrl: '/mic' });
  await pass(0);
});

it('shows a way on when the permission can’t be asked for', async () => {
  request.mockRejectedValueOnce(new Error('no microphone'));
  await press('Allow microphone');
  screen.getByText('The microphone is off');
  screen.getByRole('button', { name: 'Later' });
});

it('ends the onboarding once, however often it is told to, when the learning path has answered', async () => {
  const permission = later<'granted'>();
  const access = later<{ enabled: boolean }>();
  request.mockReturnValueOnce(permission.promise);
  jest.spyOn(services.path, 'access').mockReturnValueOnce(access.promise);
  await press('Allow microphone');
  await press('Later');
  await press('Later');
  await permission.arrive('granted');
  expect([complete.mock.calls.length, isOnboarded()]).toEqual([1, false]);
  await access.arrive({ enabled: false });
  expect(isOnboarded()).toBe(true);
});

it('doesn’t end the onboarding under a learner who has gone back', async () => {
  const access = later<{ enabled: boolean }>();
  jest.spyOn(services.path, 'access').mockReturnValueOnce(access.promise);
  await press('Later');
  await press('Back');
  screen.getByText(/^Why are you learning/);
  await access.arrive({ enabled: false });
  expect(isOnboarded()).toBe(false);
});
