/*
 * Pins down how drafts are stored, aged and named, by comparing the exact key and text in the
 * store.
 */
import { storage } from '@/core/storage';
import { setTarget } from '@/core/target';
import { readDraft, scopeInTarget, writeDraft } from './drafts';

const KEY = 'blocks.draft.check:K5.listening';
const TWO_WEEKS = 1_209_600_000;

it('keeps a draft for exactly two weeks, and until it is emptied', () => {
  writeDraft('check:K5', 'listening', { text: 'a' }, 5);
  expect(storage.getText(KEY)).toBe('{"v":1,"at":5,"data":{"text":"a"}}');
  // The age is exactly the limit, which still counts as fresh.
  expect(readDraft('check:K5', 'listening', 5 + TWO_WEEKS)).toEqual({ text: 'a' });
  writeDraft('check:K5', 'listening', null);
  expect(storage.getText(KEY)).toBeUndefined();
});

it('tells the scopes of two languages apart, and leaves the English ones as they were', () => {
  const scopes = ['yue', 'en'].map((target) => {
    setTarget(target);
    return scopeInTarget('check:K5');
  });
  expect(scopes).toEqual(['yue:check:K5', 'check:K5']);
});

// The first text is well formed but one millisecond too old, since its time is -1. The others are
// 5 ms under the limit at most, so their shape alone has to rule them out.
it.each([
  '{"v":1,"at":-1,"data":{}}',
  '{"v":2,"at":5,"data":{}}',
  '{"v":1,"at":"5","data":{}}',
  '{"v":1,"at":5,"data":null}',
  '{"v":1,"at":5}',
  'null',
  '{"v":',
])('removes %s instead of reading it', (text) => {
  storage.set(KEY, text);
  expect(readDraft('check:K5', 'listening', TWO_WEEKS)).toBeNull();
  expect(storage.getText(KEY)).toBeUndefined();
});
