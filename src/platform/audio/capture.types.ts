/** Every recording is made of 16-bit mono samples at this rate, in Hz. */
export const CAPTURE_RATE = 16_000;

/** Told of each captured buffer: its samples, little-endian, and their rate. */
export type OnBuffer = (pcm: Uint8Array, sampleRate: number) => void;

export type Capture = {
  /** The first sound of a headset is the noise of its being switched on. */
  fromHeadset: boolean;
  /** No buffer comes after this. */
  stop: () => void;
};

/** The learner or the system keeps the microphone from the app. The system may do so although the learner allows it. */
export class MicrophoneRefused extends Error {
  override name = 'MicrophoneRefused';
}

/** Fails with `MicrophoneRefused`, or with what the device says. */
export type OpenCapture = (onBuffer: OnBuffer) => Promise<Capture>;
