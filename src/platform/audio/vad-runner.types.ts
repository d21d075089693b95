/** The native module that runs the speech model. Builds without it don't have one. */
export type VadRunner = {
  /** Takes the location of the model's file. */
  load: (model: string) => Promise<void>;
  /** Forgets what the model carried over from earlier frames. */
  reset: () => void;
  /** The probability that a frame holds speech: 64 samples of context, then the frame's 512, between -1 and 1. */
  run: (samples: Float32Array) => number;
};
