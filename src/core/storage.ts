import { useSyncExternalStore } from 'react';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { createListeners } from './listeners';

export const KEYS = {
  /** Whose data these are. */
  account: 'account.id',
  /** Whose unsent work waits here since a sign-in ran out. */
  draftsAccount: 'account.draftsOf',
  /** The language that they were studying: the gateway knows only the one of their onboarding. */
  waitingTarget: 'unsent.target',
  /** The learner asked to delete the account, and the gateway may have done it. */
  deletionAsked: 'account.deletionAsked',
  onboarded: 'onboarded',
  locale: 'locale',
  goal: 'goal',
  l1: 'l1',
  target: 'target',
  reminder: 'reminder',
  /** A second switch of older versions, which reminded only while both were on. */
  formerReminder: 'weeklyGoal.reminder',
  reminderLacks: 'reminder.lacks',
  weeklyGoalSummary: 'weeklyGoal.summary',
  contentCache: 'content.cache',
  email: 'auth.email',
  remoteConfig: 'config.remote',
  diagnostics: 'diagnostics.queue',
  aliveMarker: 'diagnostics.alive',
  updateDismissed: 'update.dismissed',
  selfReport: 'onboarding.selfReport',
  onboardingStep: 'onboarding.step',
  placementSkipped: 'onboarding.placementSkipped',
  placementTrack: 'onboarding.placementTrack',
  pendingSaves: 'onboarding.pendingSaves',
  placementRun: 'onboarding.placementRun',
  pathMode: 'path.mode',
  voiceRate: 'vocab.voiceRate',
  voiceMode: 'voice.mode',
  voiceWait: 'voice.wait',
  voiceHintTurns: 'voice.hintTurns',
  guideVoice: 'guide.voice',
  guideCount: 'guide.count',
  guideSkips: 'guide.skips',
  pathEnabled: 'path.enabled',
} as const;

export const GOALS = ['work', 'study', 'travel', 'daily'] as const;
export type Goal = (typeof GOALS)[number];

type Stored = string | number | boolean;

const { subscribe, notify } = createListeners<[key: string]>();

/** What a full device refused to write. It counts until the app closes: nobody gets stuck for want of space. */
const unsaved = new Map<string, Stored>();

function read<Value extends Stored>(key: string, kind: string, load: () => Value | undefined): Value | undefined {
  const value = unsaved.get(key);
  if (value === undefined) return load();
  return typeof value === kind ? (value as Value) : undefined;
}

/**
 * The app's synchronous key-value store. A value of another kind than the one asked for reads as absent.
 * Every write goes through here, so that watchers hear of all of them, on the phone and in a browser alike.
 */
export const storage = {
  getText: (key: string) => read<string>(key, 'string', () => keyValueStore.getString(key)),
  getBoolean: (key: string) => read<boolean>(key, 'boolean', () => keyValueStore.getBoolean(key)),
  getNumber: (key: string) => read<number>(key, 'number', () => keyValueStore.getNumber(key)),
  /** Answers whether the value was written: one that wasn't is gone when the app closes. */
  set(key: string, value: Stored): boolean {
    try {
      keyValueStore.set(key, value);
      unsaved.delete(key);
    } catch {
      unsaved.set(key, value);
    }
    notify(key);
    return storage.isWritten(key);
  },
  isWritten: (key: string): boolean => !unsaved.has(key),
  remove(key: string) {
    unsaved.delete(key);
    keyValueStore.remove(key);
    notify(key);
  },
  keys: (): string[] => [...new Set([...keyValueStore.getAllKeys(), ...unsaved.keys()])],
  /** The listener is told the key of every write and removal. */
  watch: subscribe,
};

/** A value read from the store; the screen is drawn again whenever it changes. `read` must give plain values. */
export function useStored<T extends Stored | null | undefined>(read: () => T): T {
  return useSyncExternalStore(storage.watch, read, read);
}

export function getGoal(): Goal {
  const stored = storage.getText(KEYS.goal);
  return GOALS.find((goal) => goal === stored) ?? 'work';
}
const setGoal = (goal: Goal) => storage.set(KEYS.goal, goal);
export function useGoal(): [Goal, (goal: Goal) => void] {
  return [useStored(getGoal), setGoal];
}

export const isReminderOn = () => [KEYS.reminder, KEYS.formerReminder].every((key) => storage.getBoolean(key) ?? true);
function setReminder(on: boolean) {
  storage.remove(KEYS.formerReminder);
  storage.set(KEYS.reminder, on);
}
export function useReminder(): [boolean, (on: boolean) => void] {
  return [useStored(isReminderOn), setReminder];
}

/** The level that the learner gave for themselves, 0 to 3, or null when they gave none. */
export function getSelfReport(): 0 | 1 | 2 | 3 | null {
  const stored = storage.getNumber(KEYS.selfReport);
  return stored === 0 || stored === 1 || stored === 2 || stored === 3 ? stored : null;
}
