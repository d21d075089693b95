/*
 * Runs the profile client against a test gateway, and the learner's schema on its own for answers
 * it must refuse. The sign-out and deletion cases return the stored token at the end, because what
 * happens to the session is their real result.
 */
import * as v from 'valibot';
import { clearToken, getToken, setToken } from '../../token-store';
import { testCalls } from '../testing';
import { createHttpProfile } from './profile';
import { meResponse } from './profile.records';

/**
 * Leaves out `marketing_emails`, which is then read as `newsEmails: false`.
 */
const me = {
  name: 'Lan',
  email: 'lan@example.com',
  listening: 'A1',
  speaking: 'Pre-A1',
  sound_map: { good: 1, bad: 2, total: 40 },
};
const goal = { minutes: null, done_minutes: 2.5, days_left: 1, spoke_today: false, streak_weeks: 0 };
/**
 * The schema wants exactly seven days, one for each day of the week.
 */
const week = { week_start: '2026-03-02', days: [0, 0, 0, 0, 0, 0, 2.5] };

// The token store is shared by the cases, so each starts with 't1' and leaves nothing behind.
beforeEach(() => setToken('t1'));
afterEach(clearToken);

testCalls('profile', createHttpProfile, [
  {
    name: 'loads the learner',
    call: (profile) => profile.get(),
    request: { method: 'GET', path: '/v1/me' },
    answer: me,
    record: {
      name: 'Lan',
      email: 'lan@example.com',
      listening: 'A1',
      speaking: 'Pre-A1',
      soundMap: { good: 1, bad: 2, total: 40 },
      newsEmails: false,
    },
  },
  {
    name: 'sends only the setting that changed',
    // The body is built from the keys that are present, so a setting of false is still sent.
    call: (profile) => profile.updateSettings({ newsEmails: false }),
    request: { method: 'PATCH', path: '/v1/me/settings', body: { marketing_emails: false } },
    status: 204,
    record: undefined,
  },
  {
    name: 'loads a week without a goal',
    call: (profile) => profile.weeklyGoal(),
    request: { method: 'GET', path: '/v1/me/weekly-goal' },
    answer: { ...goal, ...week },
    record: {
      minutes: null,
      doneMinutes: 2.5,
      weekStart: '2026-03-02',
      days: [0, 0, 0, 0, 0, 0, 2.5],
      daysLeft: 1,
      spokeToday: false,
      streakWeeks: 0,
    },
  },
  {
    name: 'takes the goal away, and refuses one of no minutes',
    // Null is how "no goal" is sent and read. An answer of 0 minutes is below the least goal of 1
    // and is refused.
    call: (profile) => profile.setWeeklyGoal(null),
    request: { method: 'PUT', path: '/v1/me/weekly-goal', body: { minutes: null } },
    answer: { ...goal, ...week, minutes: 0 },
    fails: 'bad_response',
  },
  {
    name: 'signs out whatever the gateway says',
    // The client swallows the 500, and as the token is still 't1', it is cleared.
    call: async (profile) => {
      await profile.signOut();
      return getToken();
    },
    request: { method: 'POST', path: '/v1/auth/logout', body: {} },
    status: 500,
    record: null,
  },
  {
    name: 'keeps a learner signed in who signed in while the old session ended',
    call: async (profile) => {
      const signedOut = profile.signOut();
      // `signOut` has read 't1' before its first await, so this token arrives while the request is
      // under way. The client then finds 't2' in place of 't1' and leaves it alone.
      setToken('t2');
      await signedOut;
      return getToken();
    },
    request: { method: 'POST', path: '/v1/auth/logout', body: {} },
    status: 204,
    record: 't2',
  },
  {
    name: 'stays signed in when the account could not be deleted',
    call: async (profile) => {
      // Unlike signing out, a failed deletion is passed on, and the step that clears the token is
      // never reached.
      await expect(profile.deleteAccount()).rejects.toMatchObject({ code: 'server_error' });
      return getToken();
    },
    request: { method: 'DELETE', path: '/v1/me' },
    status: 500,
    record: 't1',
  },
]);

it.each([
  ['a level that the app does not have', { listening: 'C2' }],
  ['null for the news e-mails', { marketing_emails: null }],
])('refuses a learner with %s', (_case, members) => {
  expect(v.safeParse(meResponse, { ...me, ...members }).success).toBe(false);
});
