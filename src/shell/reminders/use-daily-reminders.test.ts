import { act, renderHook } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { KEYS, storage } from '@/core/storage';
import { services } from '@/services';
import type { WeeklyGoal } from '@/services/http/account/profile.records';
import { useDailyReminders } from './use-daily-reminders';
import { cancelDailyReminders, syncWeeklyReminders } from './weekly-reminders';

jest.mock('./weekly-reminders', () => ({ syncWeeklyReminders: jest.fn(), cancelDailyReminders: jest.fn() }));

it('renews the reminders once a day, and soon after a day on which it couldn’t', async () => {
  jest.useFakeTimers();
  const listen = jest.spyOn(AppState, 'addEventListener');
  const comeBack = () => act(async () => listen.mock.calls.at(-1)?.[1]('active'));
  const weeklyGoal = jest.spyOn(services.profile, 'weeklyGoal').mockRejectedValueOnce(new Error('offline'));
  weeklyGoal.mockResolvedValue({ minutes: 60 } as WeeklyGoal);

  renderHook(() => useDailyReminders(true));
  await comeBack();
  await comeBack();
  await comeBack();
  expect([weeklyGoal.mock.calls.length, jest.mocked(syncWeeklyReminders).mock.calls]).toEqual([2, [[{ minutes: 60 }]]]);
  jest.advanceTimersByTime(24 * 60 * 60 * 1000);
  await comeBack();
  expect(syncWeeklyReminders).toHaveBeenCalledTimes(2);
});

it('follows the switch of the Me tab at once', async () => {
  renderHook(() => useDailyReminders(true));
  jest.mocked(syncWeeklyReminders).mockClear();
  await act(async () => void storage.set(KEYS.reminder, false));
  expect(cancelDailyReminders).toHaveBeenCalledTimes(1);
  await act(async () => void storage.set(KEYS.reminder, true));
  expect(syncWeeklyReminders).toHaveBeenCalledTimes(1);
});
