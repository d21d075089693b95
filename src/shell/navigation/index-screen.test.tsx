/*
 * Opens the app again and again at its start address while the stored state moves on from signed
 * out, through onboarding, to an open learning path. Each opening must end at the address that
 * fits that state. The steps build on each other, so their order matters.
 */
import { act, renderRouter } from 'expo-router/testing-library';
import { View } from 'react-native';
import { KEYS, storage } from '@/core/storage';
import { services } from '@/services';
import { setToken } from '@/services/token-store';
import { endLocalSession } from '../session-end';
import { markGoalFirst, peekGoalFirst } from './home-routing';
import { Index } from './index-screen';
import { refreshPathAccess } from './path-access';

const Empty = () => <View />;
const others = ['welcome', 'mic', 'today', 'path/index', 'path/goal'];
/**
 * The other screens are empty, since only the pathname is looked at.
 */
const routes = { index: Index, ...Object.fromEntries(others.map((name) => [name, Empty])) };

let app: ReturnType<typeof renderRouter> | undefined;
async function openApp() {
  app?.unmount();
  app = renderRouter(routes);
  // Lets the redirect from the focus effect settle before the pathname is read.
  await act(() => jest.advanceTimersByTimeAsync(0));
  return app.getPathname();
}

it('sends a learner to where they stand', async () => {
  endLocalSession('left');
  expect(await openApp()).toBe('/welcome');
  setToken('token');
  storage.set(KEYS.onboardingStep, 'goal');
  expect(await openApp()).toBe('/mic');
  storage.set(KEYS.onboarded, true);
  markGoalFirst();
  // The goal is marked but the path is still closed, so the mark isn't taken here and is left for
  // the opening below.
  expect(await openApp()).toBe('/today');

  // The goal waits until the path is open, and then comes first only once.
  jest.spyOn(services.path, 'access').mockResolvedValue({ enabled: true });
  await refreshPathAccess();
  expect(await openApp()).toBe('/path/goal');
  expect(peekGoalFirst()).toBe(false);
  expect(await openApp()).toBe('/path');
});
