import { createMMKV } from 'react-native-mmkv';

/** The device's synchronous store. In a browser the library keeps the same values in local storage. */
export const keyValueStore = createMMKV({ id: 'app' });
