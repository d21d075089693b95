/** For secrets: small texts that only the device itself can read, while it is unlocked. */
export type SecureStore = {
  /** Null when there is no entry. Throws while the store can't be read, as on a locked phone. */
  read: (key: string) => string | null;
  write: (key: string, text: string) => void;
  remove: (key: string) => Promise<void>;
};
