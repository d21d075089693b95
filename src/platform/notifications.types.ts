/**
 * `id` is what the reminder is cancelled by later; `url` is carried along, not shown.
 */
export type Reminder = { id: string; title: string; body: string; at: Date; channel: string; url: string };

export type NotificationPermission = { isGranted: boolean; canAsk: boolean };
