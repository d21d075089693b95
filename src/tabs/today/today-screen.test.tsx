/*
 * Drives the Today tab through its routes with spied services, to check what it loads, keeps and
 * shows as the learner leaves and returns. Most tests open a first plan, change what the services
 * will answer, go away and come back, so the order of these steps is the test itself. Promises
 * that are settled by hand hold an answer back until the moment that matters.
 */
import { router } from 'expo-router';
import { act, screen } from 'expo-router/testing-library';
import { i18n } from '@/core/i18n';
import { setTarget } from '@/core/target';
import { standInAppState } from '@/platform/testing/stand-in-app-state';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import type { WeeklyGoal } from '@/services/http/account/profile.records';
import type { TodayPlan } from '@/services/http/home/today.records';
import { createMockProfile } from '@/services/mock/account/profile';
import { TODAY, TODAY_FOUNDATION } from '@/services/mock/home/today';
import * as reminders from '@/shell/reminders/weekly-reminders';
import { reviewSender } from '@/shell/sender/review-sender';
import { Empty, fullAddress, later, open, pass, press } from '@/shell/testing/walk';
import { TodayScreen } from './today-screen';

const ROUTES = { index: Empty, today: TodayScreen, 'me/weekly-goal': Empty, 'assessment/suggest': Empty };

const setAppState = standInAppState();

/**
 * Returns the spy, so that a test can change the later answers and count the loads. The second
 * that passes gives the first load time to settle.
 */
async function openWith(plan: TodayPlan) {
  const today = jest.spyOn(services.today, 'today').mockResolvedValue(plan);
  await open(ROUTES, '/today');
  await pass(1000);
  return today;
}
/**
 * The push lays another route over the tab, which loses the focus but stays below for
 * router.back() to return to.
 */
const leave = () => act(() => router.push('/me/weekly-goal'));
async function comeBack() {
  act(() => router.back());
  await pass(1000);
}

// Target and language are global and some tests change the target, so each test starts again from
// English.
beforeEach(async () => {
  setTarget('en');
  await i18n.changeLanguage('en');
});
afterEach(() => jest.restoreAllMocks());

it('shows the foundation track by its tier, and no way into a locked step', async () => {
  await openWith(TODAY_FOUNDATION);
  screen.getByText('Hi Minh · Foundation');
  screen.getByRole('button', { name: /^Survival level: 46 of 327/ });
  screen.getByRole('button', { name: 'Continue: New words' });
  // The locked step is there to be read, as a disabled element, but the next line finds no button
  // of that name.
  expect(screen.getByLabelText(/^Summary\. Unlocks/)).toBeDisabled();
  expect(screen.queryByRole('button', { name: /^Summary/ })).toBeNull();
});

it('keeps plan and goal when a later load fails, but never that of another language', async () => {
  const today = await openWith(TODAY);
  // From here on each load fails, so what shows after the return can only have been kept from the
  // first one.
  today.mockRejectedValue(new ServiceError('network'));
  jest.spyOn(services.profile, 'weeklyGoal').mockRejectedValue(new ServiceError('network'));
  leave();
  await comeBack();
  screen.getByText('Hi Minh');
  screen.getByText('42/60 minutes this week');

  leave();
  act(() => setTarget('yue'));
  await comeBack();
  // The target has changed and the load fails again, so the plan in memory is of the wrong
  // language and must not appear.
  expect(screen.queryByText('Hi Minh')).toBeNull();
  today.mockResolvedValue({ ...TODAY, target: 'yue' });
  await press('Try again');
  // Only the plan's service has recovered; the goal still fails, and the plan shows all the same.
  screen.getByText('Cantonese speaking minutes this week');
});

it('sends the answers that wait before it asks for the plan, and has the new goal on return', async () => {
  const today = await openWith(TODAY);
  screen.getByText('42/60 minutes this week');
  leave();
  // Held open so that the test can look at the screen while the answers are still on their way.
  const sent = later<{ updated: number; dueToday: number }>();
  jest.spyOn(services.vocab, 'submitReviews').mockReturnValue(sent.promise);
  reviewSender.add({ wordId: 'w', rating: 'good', mode: 'card', at: new Date().toISOString() });
  void services.profile.setWeeklyGoal(90);
  await comeBack();
  screen.getByText('42/90 minutes this week');
  // The new goal is already shown, but the plan still has its one call from the opening. The
  // second comes only once the answers have arrived, as a plan asked for earlier would not know of
  // them.
  expect(today).toHaveBeenCalledTimes(1);
  await sent.arrive({ updated: 1, dueToday: 0 });
  expect(today).toHaveBeenCalledTimes(2);
});

// There are two ways back to the page, by focus on the tab and by the app becoming active, and
// both must bring out the goal. The comeBack parameter hides the helper of the same name inside
// the test.
it.each([
  ['tab', leave, comeBack],
  ['app', () => act(() => setAppState('background')), async () => act(() => setAppState('active'))],
])('waits briefly for the goal; a late one sets the reminders, and shows back in the %s', async (_, go, comeBack) => {
  const sync = jest.spyOn(reminders, 'syncWeeklyReminders');
  const goal = later<WeeklyGoal>();
  const known = await createMockProfile({ latencyMs: 0 }).weeklyGoal();
  // The first request hangs and the later ones fail, so the goal that shows at the end can have
  // come only from the late answer.
  jest
    .spyOn(services.profile, 'weeklyGoal')
    .mockReturnValueOnce(goal.promise)
    .mockRejectedValue(new ServiceError('network'));
  await open(ROUTES, '/today');
  // The lessons hold back for the goal at first, but after 1500 ms they are shown without it.
  expect(screen.queryByText("Today's lessons")).toBeNull();
  await pass(1500);
  screen.getByText("Today's lessons");
  await goal.arrive(known);
  // The late goal reaches the reminders at once and only one time, yet stays off the page until
  // the learner returns, so the layout does not jump while they look at it.
  expect(sync.mock.calls).toEqual([[known]]);
  expect(screen.queryByText('42/60 minutes this week')).toBeNull();
  go();
  await comeBack();
  screen.getByText('42/60 minutes this week');
});

it('shows the new day to a learner who left the app open overnight', async () => {
  const today = await openWith(TODAY);
  act(() => setAppState('background'));
  today.mockResolvedValue({ ...TODAY, name: 'Minh Anh' });
  void services.profile.setWeeklyGoal(120);
  // Moves the clock on by 24 hours of 3,600,000 ms while the app is in the background, so that it
  // wakes on another day.
  jest.setSystemTime(Date.now() + 24 * 3_600_000);
  act(() => setAppState('active'));
  await pass(1000);
  screen.getByText('Hi Minh Anh');
  screen.getByText('42/120 minutes this week');
  // One load for the opening and one for the new day, with none in between.
  expect(today).toHaveBeenCalledTimes(2);
});

it('opens a suggestion once, and only when the learner is on the tab', async () => {
  const seen = later<void>();
  // The acknowledgement stays open until seen arrives, and then fails. This lets the learner leave
  // the tab before the outcome is known.
  const acknowledge = jest
    .spyOn(services.today, 'placementSuggestionSeen')
    .mockReturnValue(seen.promise.then(() => Promise.reject(new ServiceError('server_error'))));
  const today = await openWith({ ...TODAY, placementSuggestion: 'hard' });
  leave();
  // The gateway has noted it although its answer was lost.
  today.mockResolvedValue(TODAY);
  await seen.arrive();
  // The learner is on another screen by now, so the suggestion waits and does not pull them away.
  expect(fullAddress()).toBe('/me/weekly-goal');
  await comeBack();
  expect(fullAddress()).toBe('/assessment/suggest?case=hard');
  // This goes back from the suggestion to the tab, which must not open it a second time.
  await comeBack();
  expect(fullAddress()).toBe('/today');
  expect(acknowledge).toHaveBeenCalledTimes(1);
});
