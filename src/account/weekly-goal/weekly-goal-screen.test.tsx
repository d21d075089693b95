/*
 * Walks through the weekly goal screen with the profile service and the reminder sync mocked. The
 * cases cover the rounding of the figures, a pick that fails, a pick whose outcome can't be
 * learned, and a pick still under way when the screen is opened again.
 */
import { router } from 'expo-router';
import { act, fireEvent, screen } from 'expo-router/testing-library';
import { i18n } from '@/core/i18n';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import type { WeeklyGoal } from '@/services/http/account/profile.records';
import * as reminders from '@/shell/reminders/weekly-reminders';
import { Empty, later, madeUp, open, pass, press } from '@/shell/testing/walk';
import { WeeklyGoalScreen } from './weekly-goal-screen';

const GOAL = { minutes: 60, doneMinutes: 25, daysLeft: 3, streakWeeks: 2 } as WeeklyGoal;
/**
 * Keeps the real sync from running and records its arguments, which show when permission is asked
 * for.
 */
const sync = jest.spyOn(reminders, 'syncWeeklyReminders').mockResolvedValue('scheduled');

async function openWith(facts: Partial<WeeklyGoal>) {
  await i18n.changeLanguage('en');
  jest.spyOn(services.profile, 'weeklyGoal').mockResolvedValue({ ...GOAL, ...facts });
  await open({ index: Empty, goal: WeeklyGoalScreen }, '/goal');
}

// In the first row 60 - 25 leaves 35, and 35 / 3 rounds up to 12. In the second 59.7 counts as 59,
// so 1 minute is left. In the third 61 is past the goal and what is left stops at 0.
it.each([
  [{}, ['25', '35 minutes left this week', 'About 12 minutes a day for the 3 days left.']],
  [{ doneMinutes: 59.7, daysLeft: 1 }, ['59', '1 minute left this week', 'About 1 minute a day for the last day.']],
  [{ doneMinutes: 61.2 }, ['61', 'Goal reached this week', 'Goal reached 2 weeks in a row']],
  [{ minutes: null }, ['minutes this week', 'Pick a goal to track your speaking minutes each week.']],
])('tells the week in whole minutes with %j', async (facts, lines) => {
  await openWith(facts);
  for (const line of lines) screen.getByText(line);
});

it('takes back a goal that wasn’t saved, and asks to remind only for what the learner has just chosen', async () => {
  const saved = { ...GOAL, minutes: 90 };
  jest
    .spyOn(services.profile, 'setWeeklyGoal')
    .mockRejectedValueOnce(new ServiceError('network'))
    .mockResolvedValue(saved);
  await openWith({});
  // Opening the screen syncs the reminders without `askPermission`.
  expect(sync).toHaveBeenLastCalledWith(GOAL);
  await press('90 minutes', 'radio');
  screen.getByText(/Couldn't save your goal/);
  // After the failure the goal is read again; the mock still answers 60, so the pick of 90 is
  // taken back.
  expect(screen.getByRole('radio', { name: '60 minutes' })).toBeSelected();

  await press('90 minutes', 'radio');
  expect(screen.queryByText(/Couldn't save your goal/)).toBeNull();
  expect(sync).toHaveBeenLastCalledWith(saved, { askPermission: true });
  fireEvent.press(screen.getByRole('switch', { name: 'Weekly summary' }));
  // Turning the summary off syncs with the goal saved last, and without asking for permission.
  expect([reminders.isSummaryOn(), sync.mock.lastCall]).toEqual([false, [saved, { askPermission: false }]]);
});

it('shows no goal that may be wrong after a lost answer', async () => {
  jest.spyOn(services.profile, 'setWeeklyGoal').mockRejectedValue(new ServiceError('network'));
  await openWith({});
  // Replaced after the screen has opened, so the first load succeeds while both the read after the
  // failed save and the reload fail. The screen then shows the error in place of a goal.
  const load = jest.spyOn(services.profile, 'weeklyGoal').mockRejectedValue(new ServiceError('network'));
  await press('90 minutes', 'radio');
  screen.getByText(/Couldn't load your weekly goal/);

  // The gateway did take the 90 although its answer was lost; the retry shows what it holds.
  load.mockResolvedValue({ ...GOAL, minutes: 90 });
  await press('Try again');
  expect(screen.getByRole('radio', { name: '90 minutes' })).toBeSelected();
});

// The queue outlives the screen, so the load of the reopened one waits for the save sent by the
// first.
it('lets no newer pick overtake one that is still on its way', async () => {
  const saved = later<WeeklyGoal>();
  jest.spyOn(services.profile, 'setWeeklyGoal').mockReturnValue(saved.promise);
  await openWith({});
  await press('90 minutes', 'radio');
  act(() => router.back());
  act(() => router.push(madeUp('/goal')));
  await pass(1000);
  // No chips may be offered until the save is answered.
  expect(screen.queryByRole('radio')).toBeNull();
  await saved.arrive(GOAL);
  screen.getByRole('radio', { name: '120 minutes' });
});
