import { createMMKV } from 'react-native-mmkv';
import type { KeyValueStore, WatchOtherTabs } from './key-value-store.types';

export const keyValueStore: KeyValueStore = createMMKV({ id: 'app' });

/** A phone runs the app only once. */
export const watchOtherTabs: WatchOtherTabs = () => () => {};
