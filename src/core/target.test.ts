/*
 * Checks the target language, the pack that belongs to it and the keys of its texts. The tests
 * share one module and its state, so each starts from the language that the one before left
 * behind.
 */
import { keyValueStore } from '@/platform/storage/key-value-store';
import { KEYS, storage } from './storage';
import { getTarget, getTargetPack, l1Key, onTargetChange, setTarget, setTargetPack, targetKey } from './target';

const spanish = { target: 'es', phonemeDisplay: 'ipa', deviceTts: { ios: 'es-MX', android: 'es' } };

it('tells of a change once the new language and its placeholder voice are in place', () => {
  const heard: unknown[] = [];
  // Reads the store and the pack during the call, which shows that both were already up to date
  // when the listener was told.
  const stop = onTargetChange((code) => heard.push([code, storage.getText(KEYS.target), getTargetPack().deviceTts]));
  // "en" is the language already, so nothing is written and nobody is told.
  setTarget('en');
  expect(storage.getText(KEYS.target)).toBeUndefined();
  setTarget('es');
  setTargetPack(spanish);
  expect(getTargetPack()).toBe(spanish);
  setTarget('en');
  // A pack for a language that is no longer chosen must not replace the current one.
  setTargetPack(spanish);
  expect(getTargetPack().target).toBe('en');
  stop();
  setTarget('es');
  expect(heard).toEqual([
    ['es', 'es', { ios: 'es', android: 'es' }],
    ['en', 'en', { ios: 'en', android: 'en' }],
  ]);
});

it('starts with the voice of the stored language, never with the English one', () => {
  storage.set(KEYS.target, 'yue');
  jest.isolateModules(() => {
    // The fresh module gets this same `storage`, and so finds the "yue" written above when it
    // loads.
    jest.doMock('./storage', () => ({ KEYS, storage, useStored: jest.fn() }));
    const fresh = jest.requireActual<typeof import('./target')>('./target');
    expect(fresh.getTargetPack().deviceTts).toEqual({ ios: 'yue', android: 'yue' });
  });
});

it('builds the keys under which packs bring their texts', () => {
  expect(targetKey('gloss', 'a.m.', 'en')).toBe('content.gloss.en.a.m.');
  expect(l1Key('tips', 'vi', 'en', 'th')).toBe('content.tips.vi.en.th');
});

it('keeps its language when another tab chooses one', () => {
  setTarget('yue');
  // Bypasses `storage`, so its watchers hear nothing of the change.
  keyValueStore.set(KEYS.target, 'en');
  expect(getTarget()).toBe('yue');
  setTarget('en');
  expect(getTarget()).toBe('en');
});
