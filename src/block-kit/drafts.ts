import { isRecord } from '@/core/is-record';
import { storage } from '@/core/storage';
import { DEFAULT_TARGET, getTarget } from '@/core/target';

const VERSION = 1;
const MAX_AGE_MS = 14 * 24 * 60 * 60 * 1000;

/** The units and checks of two languages may be named alike. Only English drafts go without their language. */
function keyOf(scope: string, key: string): string {
  const target = getTarget();
  return `blocks.draft.${target === DEFAULT_TARGET ? '' : `${target}:`}${scope}.${key}`;
}

function dataOf(text: string, now: number): unknown {
  try {
    const draft: unknown = JSON.parse(text);
    if (!isRecord(draft) || draft.v !== VERSION || typeof draft.at !== 'number') return null;
    return now - draft.at > MAX_AGE_MS ? null : (draft.data ?? null);
  } catch {
    return null;
  }
}

/** The unfinished answer to a block, or null. One that is stale or can't be read is removed. */
export function readDraft(scope: string, key: string, now = Date.now()): unknown {
  const text = storage.getText(keyOf(scope, key));
  if (!text) return null;
  const data = dataOf(text, now);
  if (data === null) clearDraft(scope, key);
  return data;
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
