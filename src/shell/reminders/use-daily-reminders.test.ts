/*
 * Drives the hook through app returns and the stored switch, with the planning mocked, so that the
 * calls show when a goal is fetched and which goal is passed on. The time of the last renewal is
 * kept in the hook's module, not in the component, so it outlives a single render.
 */
import { act, renderHook } from '@testing-library/react-native';
import { KEYS, storage } from '@/core/storage';
import { standInAppState } from '@/platform/testing/stand-in-app-state';
import { services } from '@/services';
import type { WeeklyGoal } from '@/services/http/account/profile.records';
import { later } from '@/shell/testing/walk';
import { useDailyReminders } from './use-daily-reminders';
import { cancelDailyReminders, noteSwitchedOn, syncWeeklyReminders } from './weekly-reminders';

jest.mock('./weekly-reminders', () => ({
  syncWeeklyReminders: jest.fn(),
  cancelDailyReminders: jest.fn(),
  noteSwitchedOn: jest.fn(),
  // Differs from the gateway's 60, so the minutes in a call tell where its goal came from.
  knownGoal: () => ({ minutes: 30 }),
}));
const sync = jest.mocked(syncWeeklyReminders);
const setAppState = standInAppState();

it('renews the reminders once a day, and sooner when it couldn’t', async () => {
  jest.useFakeTimers();
  const comeBack = () => act(async () => setAppState('active'));
  const weeklyGoal = jest.spyOn(services.profile, 'weeklyGoal').mockRejectedValueOnce(new Error('offline'));
  weeklyGoal.mockResolvedValue({ minutes: 60 } as WeeklyGoal);

  renderHook(() => useDailyReminders(true));
  await comeBack();
  await comeBack();
  await comeBack();
  // The failed call clears the renewal time, so a later return asks again. Once that succeeds,
  // further returns within the day ask nothing: two requests, one sync.
  expect(weeklyGoal).toHaveBeenCalledTimes(2);
  expect(sync.mock.calls).toEqual([[{ minutes: 60 }]]);
  jest.advanceTimersByTime(24 * 60 * 60 * 1000);
  // A skipped sync counts as not renewed. The next return tries again and succeeds, and the last
  // does nothing: 1 + 2 = 3 syncs.
  sync.mockResolvedValueOnce('skipped');
  await comeBack();
  await comeBack();
  await comeBack();
  expect(sync).toHaveBeenCalledTimes(3);
});

it('follows the switch at once, and then goes by what the gateway says', async () => {
  renderHook(() => useDailyReminders(true));
  sync.mockClear();
  await act(async () => void storage.set(KEYS.reminder, false));
  expect(cancelDailyReminders).toHaveBeenCalledTimes(1);
  // Held back until arrive, which leaves time to see the known goal planned before the gateway
  // answers.
  const heard = later<WeeklyGoal>();
  jest.mocked(services.profile.weeklyGoal).mockReturnValueOnce(heard.promise);
  await act(async () => void storage.set(KEYS.reminder, true));
  expect(noteSwitchedOn).toHaveBeenCalledTimes(1);
  expect(sync.mock.calls).toEqual([[{ minutes: 30 }]]);
  await act(() => heard.arrive({ minutes: 60 } as WeeklyGoal));
  expect(sync.mock.lastCall).toEqual([{ minutes: 60 }]);
});
