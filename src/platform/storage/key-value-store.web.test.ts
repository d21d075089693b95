/*
 * Runs the browser's key-value store against a fake `localStorage`: first one that works, then one
 * that throws as soon as it is touched. Each test puts its own getter in place before it uses the
 * store.
 */
import { keyValueStore } from './key-value-store.web';

const giveStorage = (get: () => object) =>
  Object.defineProperty(globalThis, 'localStorage', { get, configurable: true });

it('takes any character in a key', () => {
  // The methods sit on the prototype, so `Object.keys` lists the entries alone, as it does with a
  // real `Storage`.
  const entries: Record<string, string> = Object.create({
    getItem: (name: string) => entries[name] ?? null,
    setItem: (name: string, text: string) => Object.assign(entries, { [name]: text }),
    removeItem: (name: string) => delete entries[name],
  });
  giveStorage(() => entries);
  const key = 'exam.draft.a\\b%5C';
  keyValueStore.set(key, 'My essay');
  expect([keyValueStore.getAllKeys(), keyValueStore.getString(key)]).toEqual([[key], 'My essay']);
  keyValueStore.remove(key);
  expect(keyValueStore.getAllKeys()).toEqual([]);
});

it('is empty where site data are refused, and doesn’t claim to have written', () => {
  giveStorage(() => {
    throw new Error('Access is denied');
  });
  expect(() => keyValueStore.set('l1', 'vi')).toThrow();
  // Unlike `set`, this swallows the refusal; a throw here would fail the test.
  keyValueStore.remove('l1');
  expect([keyValueStore.getAllKeys(), keyValueStore.getString('l1')]).toEqual([[], undefined]);
});
