/** "cancelled": nobody wants the recording any more, which is no fault to show. */
type RecorderErrorCode = 'permission' | 'unavailable' | 'cancelled';

/** A recording that failed: the microphone was refused, or the device couldn't record. */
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
    super('unavailable', 'the microphone gives no sound');
  }
}

/** The learner was speaking, and hadn't finished. */
export class TakeInterrupted extends RecorderError {
  constructor() {
    super('unavailable', 'the take was interrupted');
  }
}

/** What a screen is told when a recording fails, whatever the recorder threw. */
export const asRecorderError = (error: unknown): RecorderError =>
  error instanceof RecorderError
    ? error
    : new RecorderError('unavailable', error instanceof Error ? error.message : String(error));

/** The learner doesn't let the app use the microphone. */
export const isRefusal = (error: unknown): error is RecorderError =>
  error instanceof RecorderError && error.code === 'permission';

/** A recording that nobody wants any more is no fault, and the learner never hears of it. */
export const isCancelled = (error: unknown) => error instanceof RecorderError && error.code === 'cancelled';
