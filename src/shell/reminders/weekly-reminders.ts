import { i18n } from '@/core/i18n';
import { getConfig } from '@/core/remote-config';
import { isReminderOn, KEYS, storage } from '@/core/storage';
import {
  askForNotifications,
  cancelReminder,
  canSchedule,
  notificationPermission,
  schedule,
  setUpChannel,
} from '@/platform/notifications';
import type { WeeklyGoal } from '@/services/http/account/profile.records';
import { reminderHref } from '../navigation/home-routing';
import { isPathEnabled } from '../navigation/path-access';
import { onSessionEnd } from '../session-end';
import { dailyTimes, readClock, summaryTime } from './reminder-times';

const CHANNEL = 'weekly-goal';
const dailyId = (index: number) => `weekly-goal-daily-${index}`;
const SUMMARY_ID = 'weekly-goal-summary';
const DAILY_IDS = Array.from({ length: 7 }, (_id, index) => dailyId(index));
const ALL_IDS = [...DAILY_IDS, SUMMARY_ID];

export const isSummaryOn = () => storage.getBoolean(KEYS.weeklyGoalSummary) ?? true;
export const setSummary = (on: boolean) => storage.set(KEYS.weeklyGoalSummary, on);

/** What is missing for a daily reminder while its switch is on; null once the phone has planned it. */
export function reminderLacks() {
  if (!canSchedule) return 'phone';
  const lacks = storage.getText(KEYS.reminderLacks);
  if (lacks === 'nothing') return null;
  return lacks === 'goal' || lacks === 'permission' ? lacks : 'connection';
}

export const reminderClock = (text = getConfig().defaultReminderTime) => readClock(text);

/** The learner has switched the reminders on: the next planning may ask for the permission, whenever that comes. */
export const noteSwitchedOn = () => storage.set(KEYS.reminderLacks, 'connection');

type SyncOptions = { askPermission?: boolean; now?: Date };
type SyncResult = 'skipped' | 'cancelled' | 'scheduled';

let newest = 0;
let known: WeeklyGoal | null = null;
let running: Promise<unknown> = Promise.resolve();

async function mayRemind(ask: boolean): Promise<boolean> {
  const permission = await notificationPermission();
  if (permission.isGranted || !ask || !permission.canAsk) return permission.isGranted;
  return (await askForNotifications()).isGranted;
}

async function reschedule(goal: WeeklyGoal, { askPermission = false, now = new Date() }: SyncOptions, run: number) {
  const isWanted = () => run === newest;
  if (!isWanted()) return 'skipped';
  await Promise.all(ALL_IDS.map(cancelReminder));
  const days = isReminderOn() ? dailyTimes(goal, now, reminderClock()) : [];
  const summary = isSummaryOn() && goal.minutes ? summaryTime(now) : null;
  const isEmpty = days.length === 0 && summary === null;
  const isSwitchedOn = storage.getText(KEYS.reminderLacks) === 'connection';
  // Once only: the next call may already wait for this one.
  if (isSwitchedOn) storage.remove(KEYS.reminderLacks);
  const isAllowed = !isEmpty && (await mayRemind(askPermission || isSwitchedOn));
  if (!isWanted()) return 'skipped';
  if (!goal.minutes) storage.set(KEYS.reminderLacks, 'goal');
  else if (days.length === 0) storage.remove(KEYS.reminderLacks);
  else storage.set(KEYS.reminderLacks, isAllowed ? 'nothing' : 'permission');
  if (!isAllowed) return isEmpty ? 'cancelled' : 'skipped';

  await setUpChannel(CHANNEL, i18n.t('weeklyGoal.notify.channel'));
  const daily = {
    title: i18n.t('weeklyGoal.notify.dailyTitle'),
    body: i18n.t('weeklyGoal.notify.dailyBody'),
    channel: CHANNEL,
    url: reminderHref(isPathEnabled()),
  };
  await Promise.all(days.map((at, index) => schedule({ ...daily, id: dailyId(index), at })));
  if (summary !== null) {
    await schedule({
      id: SUMMARY_ID,
      title: i18n.t('weeklyGoal.notify.summaryTitle'),
      body: i18n.t('weeklyGoal.notify.summaryBody'),
      channel: CHANNEL,
      url: '/me/weekly-goal',
      at: summary,
    });
  }
  return 'scheduled';
}

/**
 * Brings the reminders in step with the goal, from scratch. One call at a time, and only the newest counts: two that
 * ran side by side would cancel each other's reminders. Never fails.
 */
export function syncWeeklyReminders(goal: WeeklyGoal, options: SyncOptions = {}): Promise<SyncResult> {
  if (!canSchedule) return Promise.resolve('skipped');
  known = goal;
  newest += 1;
  const run = newest;
  const result = running.then(() => reschedule(goal, options, run)).catch((): SyncResult => 'skipped');
  running = result;
  return result;
}

/** The goal as it was last heard of, for a switch that is moved without a connection. */
export const knownGoal = () => known;

function cancel(ids: readonly string[]) {
  const work = async () => {
    storage.remove(KEYS.reminderLacks);
    await Promise.all(ids.map(cancelReminder));
  };
  running = running.then(work).catch(() => undefined);
}

/** Needs no goal, and so no connection. */
export const cancelDailyReminders = () => cancel(DAILY_IDS);

function cancelAll() {
  known = null;
  newest += 1;
  cancel(ALL_IDS);
}

if (canSchedule) onSessionEnd(cancelAll);
