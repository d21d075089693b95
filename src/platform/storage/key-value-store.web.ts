import type { KeyValueStore, WatchOtherTabs } from './key-value-store.types';

// The phone's library has a browser half, whose names these are. It throws at a backslash in a key, and where site
// data are refused it reports values as written and then can't list them for erasing.
const PREFIX = 'app\\';

/** A browser that refuses site data throws at the mere mention of its storage. */
function ifAllowed<T>(use: (store: Storage) => T): T | undefined {
  try {
    return use(localStorage);
  } catch {
    return undefined;
  }
}

function read<T>(key: string, parse: (text: string) => T): T | undefined {
  const text = ifAllowed((store) => store.getItem(PREFIX + key));
  return typeof text === 'string' ? parse(text) : undefined;
}

export const keyValueStore: KeyValueStore = {
  getString: (key) => read(key, String),
  getBoolean: (key) => read(key, (text) => text === 'true'),
  getNumber: (key) => read(key, Number),
  set: (key, value) => localStorage.setItem(PREFIX + key, String(value)),
  remove: (key) => ifAllowed((store) => store.removeItem(PREFIX + key)),
  getAllKeys: () =>
    (ifAllowed(Object.keys) ?? []).filter((name) => name.startsWith(PREFIX)).map((name) => name.slice(PREFIX.length)),
};

export const watchOtherTabs: WatchOtherTabs = (listener) => {
  const hear = ({ key }: StorageEvent) => {
    if (key?.startsWith(PREFIX)) listener(key.slice(PREFIX.length));
  };
  window.addEventListener('storage', hear);
  return () => window.removeEventListener('storage', hear);
};
