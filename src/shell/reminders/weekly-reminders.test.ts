/*
 * Runs the real planning against a scheduler kept in a map, so the tests read what would remain on
 * the phone and not just which calls were made. Cancelling and scheduling each take a moment,
 * which gives overlapping calls a chance to get in each other's way. The map and the permission
 * start afresh for each test, while the planning queue lives on in its module.
 */
import { waitFor } from '@testing-library/react-native';
import * as Notifications from 'expo-notifications';
import { KEYS, storage } from '@/core/storage';
import type { WeeklyGoal } from '@/services/http/account/profile.records';
import { endLocalSession } from '../session-end';
import { cancelDailyReminders, noteSwitchedOn, reminderLacks, syncWeeklyReminders } from './weekly-reminders';

jest.mock('expo-notifications', () => ({
  AndroidImportance: {},
  SchedulableTriggerInputTypes: {},
  setNotificationChannelAsync: jest.fn(),
  cancelScheduledNotificationAsync: jest.fn(),
  scheduleNotificationAsync: jest.fn(),
  getPermissionsAsync: jest.fn(),
  requestPermissionsAsync: jest.fn(),
}));
const system = jest.mocked(Notifications);

/** What the phone's own scheduler holds, by identifier. */
const scheduled = new Map<string, Date>();
/**
 * The mocks copy it at each call, so a test can change the phone's answer midway.
 */
const permission = { granted: true, canAskAgain: true };

const goal = { minutes: 60, doneMinutes: 0, spokeToday: false } as WeeklyGoal;
/**
 * A Wednesday noon: today's reminder is still to come, and the next Sunday is the 8th.
 */
const now = new Date(2026, 2, 4, 12);
/**
 * Turns 'weekly-goal-daily-0' on 5 March into 'daily-0 5'. A map keeps the order of insertion, so
 * the summary, scheduled after the daily ones, comes last.
 */
const days = () => [...scheduled].map(([id, at]) => `${id.replace('weekly-goal-', '')} ${at.getDate()}`);

beforeEach(() => {
  scheduled.clear();
  Object.assign(permission, { granted: true, canAskAgain: true });
  const later = () => new Promise((resolve) => setTimeout(resolve, 1));
  system.cancelScheduledNotificationAsync.mockImplementation(async (id) => {
    await later();
    scheduled.delete(id);
  });
  system.scheduleNotificationAsync.mockImplementation(async ({ identifier = '', trigger }) => {
    await later();
    scheduled.set(identifier, (trigger as { date: Date }).date);
    return identifier;
  });
  system.getPermissionsAsync.mockImplementation(async () => ({ ...permission }) as never);
  // Says yes for this one call and leaves `permission` alone, so the next getPermissionsAsync can
  // still say no.
  system.requestPermissionsAsync
    .mockClear()
    .mockImplementation(async () => ({ ...permission, granted: true }) as never);
});

it('leaves the reminders of the newest goal, however many calls overlap', async () => {
  const first = syncWeeklyReminders(goal, { now });
  // The first is already under way.
  await waitFor(() => expect(system.cancelScheduledNotificationAsync).toHaveBeenCalled());
  // Only the last call is still the newest when its turn comes; the others end as 'skipped'. Its
  // goal drops 4 March, and identifiers are numbered after that, so 'daily-0' falls on the 5th and
  // six daily reminders remain.
  const others = [syncWeeklyReminders(goal, { now }), syncWeeklyReminders({ ...goal, spokeToday: true }, { now })];
  expect(await Promise.all([first, ...others])).toContain('scheduled');
  expect(days()).toEqual(['daily-0 5', 'daily-1 6', 'daily-2 7', 'daily-3 8', 'daily-4 9', 'daily-5 10', 'summary 8']);
});

it('asks once for the permission when the first goal comes after the switch was moved, however late', async () => {
  permission.granted = false;
  noteSwitchedOn();
  expect(reminderLacks()).toBe('connection');
  // The first of the two is overtaken before it starts. The second finds the mark of
  // noteSwitchedOn, removes it and asks. The call after them finds no mark and doesn't ask, though
  // the permission is still missing.
  await Promise.all([syncWeeklyReminders(goal, { now }), syncWeeklyReminders(goal, { now })]);
  await syncWeeklyReminders(goal, { now });
  expect(system.requestPermissionsAsync).toHaveBeenCalledTimes(1);
});

it('asks only when it may, and leaves nothing behind without a yes', async () => {
  // Gives the refusal below something to clear: old reminders are cancelled before the permission
  // is looked at.
  await syncWeeklyReminders(goal, { now });
  permission.granted = false;
  expect(await syncWeeklyReminders(goal, { now })).toBe('skipped');
  expect([days(), reminderLacks(), system.requestPermissionsAsync.mock.calls]).toEqual([[], 'permission', []]);
  permission.canAskAgain = false;
  // The mock would grant any request, so 'skipped' shows that none was made.
  expect(await syncWeeklyReminders(goal, { now, askPermission: true })).toBe('skipped');
  permission.canAskAgain = true;
  expect(await syncWeeklyReminders(goal, { now, askPermission: true })).toBe('scheduled');
});

it('sends what the learner wants to hear, and nothing after the session', async () => {
  storage.set(KEYS.reminder, false);
  expect(await syncWeeklyReminders(goal, { now })).toBe('scheduled');
  expect(days()).toEqual(['summary 8']);
  const late = syncWeeklyReminders(goal, { now });
  // Comes before the queued planning has begun, which then finds a newer run and schedules
  // nothing.
  endLocalSession('left');
  await late;
  await syncWeeklyReminders({ ...goal, minutes: null }, { now });
  expect(days()).toEqual([]);
  // A failure of the phone's service must come out as 'skipped', not as a rejected promise.
  system.cancelScheduledNotificationAsync.mockRejectedValue(new Error('no service'));
  expect(await syncWeeklyReminders(goal, { now })).toBe('skipped');
});

// With the switch off there are no daily times, so the stored reason is removed and reads as
// 'connection'. A missing goal is stored as 'goal'.
it.each([
  ['on', {}, goal, null],
  ['off', { [KEYS.reminder]: false }, goal, 'connection'],
  ['off in an older version', { [KEYS.formerReminder]: false }, goal, 'connection'],
  ['on without a goal', {}, { ...goal, minutes: null }, 'goal'],
])('knows what a reminder lacks with the switch %s', async (_case, stored, weekly, lacks) => {
  for (const [key, isOn] of Object.entries(stored)) storage.set(key, isOn);
  await syncWeeklyReminders(weekly, { now });
  for (const key of Object.keys(stored)) storage.remove(key);
  expect([days().includes('daily-0 4'), reminderLacks()]).toEqual([lacks === null, lacks]);

  // Turned off and on again, it waits for the goal, which the gateway may not tell now.
  cancelDailyReminders();
  // Cancelling hands back no promise and waits its turn in the queue, so the test has to poll.
  await waitFor(() => expect([days().includes('daily-0 4'), reminderLacks()]).toEqual([false, 'connection']));
});
