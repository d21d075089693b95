/*
 * Answers for the profile from fixed samples after a simulated delay. Only the minutes of the
 * weekly goal can change, and each service object holds its own goal. The other actions merely
 * wait, so a later `get` returns the same profile even after `updateSettings` or `deleteAccount`.
 */
import type { ProfileService } from '../../http/account/profile';
import type { Profile, WeeklyGoal } from '../../http/account/profile.records';
import { delay, type Latency } from '../delay';

export const MOCK_EMAIL = 'minh@voralin.test';

export const PROFILE: Profile = {
  name: 'Minh',
  email: MOCK_EMAIL,
  listening: 'B1',
  speaking: 'A2',
  soundMap: { good: 23, bad: 4, total: 39 },
  newsEmails: false,
};

/**
 * The days add up to `doneMinutes`: 8 + 0 + 12 + 9 + 13 = 42.
 */
const WEEKLY_GOAL: WeeklyGoal = {
  minutes: 60,
  doneMinutes: 42,
  weekStart: '2026-10-19',
  days: [8, 0, 12, 9, 13, 0, 0],
  daysLeft: 3,
  spokeToday: true,
  streakWeeks: 5,
};

export function createMockProfile({ latencyMs = 250 }: Latency = {}): ProfileService {
  let weeklyGoal = WEEKLY_GOAL;
  return {
    async get() {
      await delay(latencyMs);
      return PROFILE;
    },
    updateSettings: () => delay(latencyMs / 2),
    async weeklyGoal() {
      await delay(latencyMs);
      return weeklyGoal;
    },
    async setWeeklyGoal(minutes) {
      await delay(latencyMs);
      // Works on a copy, as `WEEKLY_GOAL` is the starting point of every service object.
      weeklyGoal = { ...weeklyGoal, minutes };
      return weeklyGoal;
    },
    completeOnboarding: () => delay(latencyMs / 2),
    signOut: () => delay(latencyMs),
    deleteAccount: () => delay(latencyMs * 2),
  };
}
