import { lockAsync, OrientationLock } from 'expo-screen-orientation';

export const lockUprightPortrait = () => lockAsync(OrientationLock.PORTRAIT_UP);

/** Turns with the device, as far as its owner allows that. */
export const allowRotation = () => lockAsync(OrientationLock.DEFAULT);
