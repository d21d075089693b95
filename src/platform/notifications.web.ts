import type { NotificationPermission, Reminder } from './notifications.types';

/** A page that isn't open can't remind anybody, so there is no scheduler here. */
export const canSchedule = false;

const NO_PERMISSION: NotificationPermission = { isGranted: false, canAsk: false };
export const notificationPermission = async () => NO_PERMISSION;
export const askForNotifications = async () => NO_PERMISSION;
export async function setUpChannel(_id: string, _name: string): Promise<void> {}
export async function schedule(_reminder: Reminder): Promise<void> {}
export async function cancelReminder(_id: string): Promise<void> {}
