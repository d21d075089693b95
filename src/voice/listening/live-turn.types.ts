import type { SpeechSpan } from '@/sound/device.types';

/**
 * One spoken conversation turn that is sent while the learner speaks. Its clock starts with the first byte pushed.
 */
export type LiveTurn = {
  readonly started: boolean;
  /** Takes 16-bit mono samples at 16000 Hz. Before `begin` they are only held. */
  push: (pcm: Uint8Array) => void;
  /** Starts the upload a little before this moment, once. */
  begin: (speechStartMs: number) => void;
  /** Hands the whole turn over for its answer, once. */
  end: (speech: SpeechSpan) => void;
  /** Stops the turn for good. */
  cancel: () => void;
};
