/*
 * Checks how long drafts live, how languages keep them apart and which stored texts are thrown
 * away, comparing the raw text in storage with what `readDraft` returns.
 */
import { storage } from '@/core/storage';
import { setTarget } from '@/core/target';
import { readDraft, writeDraft } from './drafts';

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

it('keeps the drafts of each language apart', () => {
  writeDraft('check:K5', 'listening', { text: 'noon' });
  setTarget('yue');
  expect(readDraft('check:K5', 'listening')).toBeNull();
  // This empties only the key with 'yue:' in it; the English draft must survive.
  writeDraft('check:K5', 'listening', null);
  setTarget('en');
  expect(readDraft('check:K5', 'listening')).toEqual({ text: 'noon' });
});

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
  // Read at this time, the draft from -1 is one millisecond past the limit. Those from 5 are young
  // enough, so it is their shape that gets them removed.
  expect(readDraft('check:K5', 'listening', TWO_WEEKS)).toBeNull();
  expect(storage.getText(KEY)).toBeUndefined();
});
