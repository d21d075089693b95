/** Times are in seconds. */
export type PlayerStatus = {
  position: number;
  duration: number;
  playing: boolean;
  buffering: boolean;
  /** True on the one status that reports the end of the sound. */
  finished: boolean;
  error: string | null;
};

/** Plays one sound from its address, which may be remote or a file of this device. */
export type AudioPlayer = {
  setRate: (rate: number) => void;
  /** Calls `listener` with each status; returns the function that ends it. */
  onStatus: (listener: (status: PlayerStatus) => void) => () => void;
  play: () => void;
  pause: () => void;
  /** Frees the player; it can't play any more. */
  remove: () => void;
};

export type AudioPlayerOptions = { statusEveryMs?: number };
