import { RecorderError } from '@/services/errors';

/** Nobody wants the recording any more that is about to begin. */
export class RecordingGivenUp extends RecorderError {
  constructor() {
    super('unavailable', 'the recording was given up before it began');
  }
}

/** What a screen is told when a recording fails, whatever the recorder threw. */
export const asRecorderError = (error: unknown): RecorderError =>
  error instanceof RecorderError
    ? error
    : new RecorderError('unavailable', error instanceof Error ? error.message : String(error));
