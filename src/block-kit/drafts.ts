import * as v from 'valibot';
import { readStored } from '@/core/read-stored';
import { storage } from '@/core/storage';
import { DEFAULT_TARGET, getTarget } from '@/core/target';

const VERSION = 1;
const MAX_AGE_MS = 14 * 24 * 60 * 60 * 1000;

const storedDraft = v.object({ v: v.literal(VERSION), at: v.number(), data: v.nonNullish(v.unknown()) });

/** The units and checks of two languages may be named alike. Only English drafts go without their language. */
function keyOf(scope: string, key: string): string {
  const target = getTarget();
  return `blocks.draft.${target === DEFAULT_TARGET ? '' : `${target}:`}${scope}.${key}`;
}

/** The unfinished answer to a block, or null. One that is stale or can't be read is removed. */
export function readDraft(scope: string, key: string, now = Date.now()): unknown {
  const draft = readStored(keyOf(scope, key), storedDraft);
  if (draft && now - draft.at <= MAX_AGE_MS) return draft.data;
  if (storage.getText(keyOf(scope, key)) !== undefined) clearDraft(scope, key);
  return null;
}

/** Null removes the draft. Answers whether the device took it: one that it didn't is gone when the app closes. */
export function writeDraft(scope: string, key: string, data: unknown, at = Date.now()): boolean {
  if (data !== null && data !== undefined) {
    return storage.set(keyOf(scope, key), JSON.stringify({ v: VERSION, at, data }));
  }
  clearDraft(scope, key);
  return true;
}

export const clearDraft = (scope: string, key: string) => storage.remove(keyOf(scope, key));
