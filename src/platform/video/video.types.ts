/** "paused" is every halt: a pause, a stall, an interruption, and the moment before "ended". */
export type VideoEvent = 'ready' | 'playing' | 'paused' | 'time' | 'sought' | 'ended' | 'failed' | 'refused';

/** One clip's player. Times are in seconds. Nothing here throws, not even after its view has gone. */
export type Video = {
  play: (rate: number) => void;
  pause: () => void;
  seek: (seconds: number) => void;
  position: () => number;
  /** 0 until the player knows it. */
  length: () => number;
  /** It stands still though it has what it needs to play: it was paused, and isn't waiting for data. */
  isAtRest: () => boolean;
  /** Gives up a connection that hangs, and the player with it. Answers whether that was needed. */
  hangUp: () => boolean;
  subscribe: (listener: (event: VideoEvent) => void) => () => void;
};
