import * as v from 'valibot';
import { readStored } from '@/core/read-stored';
import { isSameAnswer } from '@/core/same-answer';
import { storage } from '@/core/storage';
import { DEFAULT_TARGET, getTarget } from '@/core/target';
import { currentSession } from './session-end';

const VERSION = 1;
const MAX_AGE_MS = 14 * 24 * 60 * 60 * 1000;

const storedDraft = v.object({ v: v.literal(VERSION), at: v.number(), data: v.nonNullish(v.unknown()) });

/** The name is from the time when only blocks had drafts. With it they wait for the same account, and for no other. */
const keyOf = (scope: string, key: string) => `blocks.draft.${scope}.${key}`;

/** The units, checks and tests of two languages may be named alike. Only English drafts go without their language. */
export function scopeInTarget(scope: string): string {
  const target = getTarget();
  return target === DEFAULT_TARGET ? scope : `${target}:${scope}`;
}

/** What the learner hasn't finished, or null. A draft that is stale or can't be read is removed. */
export function readDraft(scope: string, key: string, now = Date.now()): unknown {
  const draft = readStored(keyOf(scope, key), storedDraft);
  if (draft && now - draft.at <= MAX_AGE_MS) return draft.data;
  if (storage.getText(keyOf(scope, key)) !== undefined) clearDraft(scope, key);
  return null;
}

/** Null removes the draft. */
export function writeDraft(scope: string, key: string, data: unknown, at = Date.now()) {
  if (data === null || data === undefined) clearDraft(scope, key);
  else storage.set(keyOf(scope, key), JSON.stringify({ v: VERSION, at, data }));
}

export const clearDraft = (scope: string, key: string) => storage.remove(keyOf(scope, key));

/** One visit's hold on a draft. It outlasts the screen, but neither writes nor removes anything of the next learner's. */
export function holdDraft(scope: string, key: string) {
  const session = currentSession();
  const stored = readDraft(scope, key);
  let current = stored;

  /** Another visit hasn't written on since. */
  const isOwn = () => isSameAnswer(readDraft(scope, key), current);
  /** A draft that the device had no room for is gone when the app closes. */
  const isOnDevice = () => storage.isWritten(keyOf(scope, key));

  return {
    stored,
    /** The draft as it stands now, also when the device didn't take it. */
    current: () => current,
    isOwn,
    /** Whether closing the app would cost nothing. */
    isKept: () => isOnDevice() && readDraft(scope, key) !== null,
    /** Null removes it. */
    save(data: object | null) {
      // What is unchanged here may have been sent, or another visit has handed it in or written on since: that stands.
      if (isSameAnswer(data, current) && (isOnDevice() || !isOwn())) return;
      current = data;
      if (session === currentSession()) writeDraft(scope, key, data);
    },
    /** The work was handed in. What a later visit has written meanwhile stays. */
    finish() {
      if (session === currentSession() && isOwn()) clearDraft(scope, key);
      current = null;
    },
  };
}
