// The library needs its native half as soon as it is loaded. Tests of reminders bring a device of their own.
const refused = async () => ({ granted: false, canAskAgain: true });

module.exports = {
  AndroidImportance: { DEFAULT: 5 },
  SchedulableTriggerInputTypes: { DATE: 'date' },
  getPermissionsAsync: refused,
  requestPermissionsAsync: refused,
  setNotificationChannelAsync: async () => null,
  scheduleNotificationAsync: async ({ identifier }) => identifier,
  cancelScheduledNotificationAsync: async () => {},
};
