import type { SecureStore } from './secure-store.types';

/** Browsers have no secure store. What closing the tab erases is the nearest to one. */
export const secureStore: SecureStore = {
  read: (key) => sessionStorage.getItem(key),
  write: (key, text) => sessionStorage.setItem(key, text),
  remove: async (key) => sessionStorage.removeItem(key),
};
