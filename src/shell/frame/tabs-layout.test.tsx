/*
 * Runs the real tab layout over empty screens, to see where the learner lands when the learning
 * path is switched on or off and how the side bar depends on the width. Path access is changed the
 * way the app does it, by a refresh against a mocked answer. That state and the interface language
 * outlive a case, so both are set again before each one.
 */
import { router } from 'expo-router';
import { act, screen } from 'expo-router/testing-library';
import { i18n } from '@/core/i18n';
import { services } from '@/services';
import { reportRootWidth } from '@/ui/layout/window-class';
import { refreshPathAccess } from '../navigation/path-access';
import { Empty, here, open, pass, press } from '../testing/walk';
import { TabsLayout } from './tabs-layout';

/**
 * Every tab that either set can show needs a route here, or the layout would name a screen that
 * doesn't exist.
 */
const TABS = ['today', 'practice', 'conversation', 'me', 'path', 'review', 'progress'];
const routes = {
  index: Empty,
  '(tabs)/_layout': TabsLayout,
  ...Object.fromEntries(TABS.map((name) => [`(tabs)/${name}`, Empty])),
};

/**
 * The mocked answer serves one call only, so it is queued right before the refresh that uses it
 * up. `act` lets the redirect that follows finish before the address is read.
 */
const switchPath = (enabled: boolean) =>
  act(async () => {
    jest.spyOn(services.path, 'access').mockResolvedValueOnce({ enabled });
    await refreshPathAccess();
  });

beforeEach(async () => {
  await i18n.changeLanguage('en');
  await switchPath(false);
});

it('leaves a tab that the learning path hides or closes, and lets the learner out by the back button', async () => {
  await open(routes, '/practice');
  const back = async () => {
    act(() => router.back());
    await pass(100);
    return here();
  };
  await switchPath(true);
  expect(here()).toBe('/path');
  await press('Review', 'tab');
  await switchPath(false);
  expect(here()).toBe('/today');
  await press('Me', 'tab');
  await switchPath(true);
  // Me belongs to both sets, so the switch leaves it open. Array items are evaluated from left to
  // right: the first step back leads to the first tab, now `/path`, and the second leaves the
  // tabs.
  expect([here(), await back(), await back()]).toEqual(['/me', '/path', '/']);
});

it('has a side bar to fold away only where there is room for one', async () => {
  // The side bar's button needs a width of 840: at 839 it is missing, and one more brings it
  // without opening the screen again.
  reportRootWidth(839);
  await open(routes, '/today');
  expect(screen.queryByRole('button', { name: /sidebar$/ })).toBeNull();
  act(() => reportRootWidth(840));
  await press('Collapse sidebar');
  screen.getByRole('button', { name: 'Expand sidebar' });
});
