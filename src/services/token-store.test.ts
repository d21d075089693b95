/*
 * Tests how the token survives restarts, a locked phone, slow deletions and a change of account.
 * The phone's store is replaced by a map that outlives the module reset in restart, so each
 * restart finds what the run before it had stored. Deletions wait until a test carries them out,
 * which makes the order of writing and deleting visible.
 */
import { secureStore as browserStore } from '@/platform/storage/secure-store.web';

const mockEntries = new Map<string, string>();
let mockLocked = false;
/** Deletions that the phone hasn't carried out yet. */
let mockDeletions: (() => void)[] = [];

jest.mock('@/platform/storage/secure-store', () => ({
  secureStore: {
    read: (key: string) => {
      if (mockLocked) throw new Error('locked');
      return mockEntries.get(key) ?? null;
    },
    write: (key: string, text: string) => {
      if (mockLocked) throw new Error('locked');
      mockEntries.set(key, text);
    },
    remove: (key: string) =>
      new Promise<void>((resolve) => {
        mockDeletions.push(() => {
          mockEntries.delete(key);
          resolve();
        });
      }),
  },
}));

const KEY = 'learn.token';
/**
 * setToken writes in a promise callback, so a test has to wait a turn before it looks at the
 * stored entries.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve, 0));

/** The store as the next start of the app finds it. */
function restart(): typeof import('./token-store') {
  jest.resetModules();
  return require('./token-store');
}

beforeEach(() => {
  mockEntries.clear();
  mockDeletions = [];
  mockLocked = false;
});

it('keeps the token for the next start', async () => {
  const store = restart();
  expect(store.getToken()).toBeNull();
  store.setToken('a');
  expect(store.getToken()).toBe('a');
  await settle();
  expect(restart().getToken()).toBe('a');
});

it('takes a locked phone for neither signed in nor signed out', () => {
  mockEntries.set(KEY, 'a');
  mockLocked = true;
  const store = restart();
  // A failed read isn't remembered, so the same store finds the token once the phone is unlocked.
  expect(store.getToken()).toBeUndefined();
  mockLocked = false;
  expect(store.getToken()).toBe('a');
});

it('forgets the token at once, even if the app is closed before it is deleted', () => {
  mockEntries.set(KEY, 'a');
  const store = restart();
  store.clearToken();
  expect(store.getToken()).toBeNull();
  // No deletion has been carried out here, so this rests on what clearToken wrote at once.
  expect(restart().getToken()).toBeNull();
});

it('never deletes the token of a newer sign-in', async () => {
  mockEntries.set(KEY, 'a');
  const store = restart();
  store.clearToken();
  store.setToken('b');
  expect(store.getToken()).toBe('b');
  await settle();
  // The new token may be written only after these. Had it been written during the first wait, the
  // deletion would take it along and the restart would find none.
  for (const carryOut of mockDeletions) carryOut();
  await settle();
  expect(restart().getToken()).toBe('b');
});

it('works for this run where the store refuses to write', async () => {
  const store = restart();
  mockLocked = true;
  store.setToken('a');
  await settle();
  expect(store.getToken()).toBe('a');
  store.clearToken();
  expect(store.getToken()).toBeNull();
});

it('gives out a token only beside the data of its own account', async () => {
  const store = restart();
  const { KEYS, storage }: typeof import('@/core/storage') = require('@/core/storage');
  storage.set(KEYS.account, 'lan');
  store.setToken('a');
  await settle();
  storage.set(KEYS.account, 'minh');
  // The token is still held in memory but belongs to the other account, so it comes back when that
  // account does.
  expect(store.getToken()).toBeNull();
  expect(restart().getToken()).toBeNull();
  // Required again because restart has reset the modules, and the new token store reads from the
  // new instance.
  require('@/core/storage').storage.set(KEYS.account, 'lan');
  expect(require('./token-store').getToken()).toBe('a');
});

it('lasts as long as the tab in a browser', () => {
  const tab = { getItem: jest.fn(() => 'a'), setItem: jest.fn() };
  // Defined after the browser store was imported, so that store has to look up sessionStorage at
  // the time of the call.
  Object.defineProperty(globalThis, 'sessionStorage', { value: tab, configurable: true });
  browserStore.write(KEY, 'a');
  expect(tab.setItem).toHaveBeenCalledWith(KEY, 'a');
  expect(browserStore.read(KEY)).toBe('a');
});
