/*
 * Hands the lock's promise on, so a refusal is left to the caller.
 */
import { lockAsync, OrientationLock } from 'expo-screen-orientation';

export const lockUprightPortrait = () => lockAsync(OrientationLock.PORTRAIT_UP);
