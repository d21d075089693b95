import type { TakeVerdict } from '../device.types';

/**
 * Why there is no take to use: the system or the learner keeps the microphone from the app, it can't be opened, it
 * brings no sound, something cut the learner off, or what was recorded is of no use. "cancelled": nobody wants the
 * recording any more, which is no fault to show. "endedTooSoon" is too short as well, but ended with a tap: there was
 * nothing to hold.
 */
export type RecorderErrorCode =
  'permission' | 'unavailable' | 'silent' | 'interrupted' | 'cancelled' | 'endedTooSoon' | Exclude<TakeVerdict, 'ok'>;

/** A recording that came to nothing. */
export class RecorderError extends Error {
  override name = 'RecorderError';

  constructor(
    readonly code: RecorderErrorCode,
    message: string = code,
  ) {
    super(message);
  }
}

/** Nobody wants the recording any more that is about to begin. */
export class RecordingGivenUp extends RecorderError {
  constructor() {
    super('cancelled', 'the recording was given up before it began');
  }
}

/** The microphone was open, but brought no sound. */
export class MicrophoneSilent extends RecorderError {
  constructor() {
    super('silent', 'the microphone gives no sound');
  }
}

/** The learner was speaking, and hadn't finished. */
export class TakeInterrupted extends RecorderError {
  constructor() {
    super('interrupted', 'the take was interrupted');
  }
}

const messageOf = (error: unknown) => (error instanceof Error ? error.message : String(error));

/** What a screen is told when a recording fails, whatever the recorder threw. */
export const asRecorderError = (error: unknown, code: RecorderErrorCode = 'unavailable'): RecorderError =>
  error instanceof RecorderError ? error : new RecorderError(code, messageOf(error));

/** The learner doesn't let the app use the microphone. */
export const isRefusal = (error: unknown): error is RecorderError =>
  error instanceof RecorderError && error.code === 'permission';

/** A recording that nobody wants any more is no fault, and the learner never hears of it. */
export const isCancelled = (error: unknown) => error instanceof RecorderError && error.code === 'cancelled';

/** What the learner needs is said beside the button. */
export const isTooShort = (error: unknown) =>
  error instanceof RecorderError && (error.code === 'tooShort' || error.code === 'endedTooSoon');
