/*
 * Puts the notification library into the app's own terms. Permission answers shrink to two flags,
 * and a reminder becomes a notification for one date, on the channel it names.
 */
import * as Notifications from 'expo-notifications';
import type { NotificationPermission, Reminder } from './notifications.types';

export const canSchedule = true;

type Status = { granted: boolean; canAskAgain: boolean };
const permissionOf = ({ granted, canAskAgain }: Status): NotificationPermission => ({
  isGranted: granted,
  canAsk: canAskAgain,
});

/**
 * Reads the present state without a question; `askForNotifications` is the one that may bring up
 * the system's.
 */
export const notificationPermission = async () => permissionOf(await Notifications.getPermissionsAsync());
export const askForNotifications = async () => permissionOf(await Notifications.requestPermissionsAsync());

export async function setUpChannel(id: string, name: string): Promise<void> {
  await Notifications.setNotificationChannelAsync(id, { name, importance: Notifications.AndroidImportance.DEFAULT });
}

/**
 * The caller's own id becomes the identifier, so `cancelReminder` can find the notification later
 * without a stored handle. The address travels in `data`, apart from the text that is shown.
 */
export async function schedule({ id, title, body, at, channel, url }: Reminder): Promise<void> {
  await Notifications.scheduleNotificationAsync({
    identifier: id,
    content: { title, body, data: { url } },
    trigger: { type: Notifications.SchedulableTriggerInputTypes.DATE, date: at, channelId: channel },
  });
}

export const cancelReminder = (id: string): Promise<void> => Notifications.cancelScheduledNotificationAsync(id);
