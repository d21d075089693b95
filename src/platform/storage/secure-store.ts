/*
 * Reads and writes small texts synchronously through expo-secure-store and removes them
 * asynchronously; on iOS an entry never moves to another device.
 */
import { deleteItemAsync, getItem, setItem, WHEN_UNLOCKED_THIS_DEVICE_ONLY } from 'expo-secure-store';
import type { SecureStore } from './secure-store.types';

export const secureStore: SecureStore = {
  read: (key) => getItem(key),
  write: (key, text) => setItem(key, text, { keychainAccessible: WHEN_UNLOCKED_THIS_DEVICE_ONLY }),
  remove: (key) => deleteItemAsync(key),
};
