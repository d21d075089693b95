/** The device's synchronous store. Keys may hold any character. */
export type KeyValueStore = {
  getString: (key: string) => string | undefined;
  getBoolean: (key: string) => boolean | undefined;
  getNumber: (key: string) => number | undefined;
  /** Throws when the device is full or refuses. */
  set: (key: string, value: string | number | boolean) => void;
  remove: (key: string) => void;
  getAllKeys: () => string[];
};

/** Tells of each key that another tab of the browser changes, until the returned function is called. */
export type WatchOtherTabs = (listener: (key: string) => void) => () => void;
