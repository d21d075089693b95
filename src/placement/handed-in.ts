// Once the gateway has graded a run, it hands out a new test to whoever asks for the form. So the device remembers
// that the first test's result was asked for: after a step back or a restart the learner is led there again.
import { getSelfReport, KEYS, storage } from '@/core/storage';
import { getTarget } from '@/core/target';

const key = () => `${KEYS.placementHandedIn}.${getTarget()}`;

/** For the language and the level that the learner has chosen now. */
export const isHandedIn = () => storage.getText(key()) === String(getSelfReport());

export const markHandedIn = () => storage.set(key(), String(getSelfReport()));

export const forgetHandedIn = () => storage.remove(key());
