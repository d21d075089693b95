/** Sound files in the device's cache. A path such as "take-1.wav" or "audio-fetch/2.mp3" is relative to the cache. */
export type AudioFiles = {
  /** Replaces a file of the same path; returns the address at which players and uploads find it. */
  write: (path: string, bytes: Uint8Array) => string;
  read: (address: string) => Promise<Uint8Array>;
  /** A file that isn't there counts as deleted. */
  remove: (address: string) => void;
  /** The addresses of the files that lie directly in a folder: "" for the cache itself. */
  list: (folder: string) => string[];
};
