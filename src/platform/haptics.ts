import { NotificationFeedbackType, notificationAsync, selectionAsync } from 'expo-haptics';

// A phone that can't vibrate, or isn't allowed to, just doesn't.
const ignore = () => {};

/** The light tick of something that begins or is chosen. */
export const tick = () => void selectionAsync().catch(ignore);

export const successTick = () => void notificationAsync(NotificationFeedbackType.Success).catch(ignore);
