import { RecorderError } from '@/services/errors';

/** What a screen is told when a recording fails, whatever the recorder threw. */
export const asRecorderError = (error: unknown): RecorderError =>
  error instanceof RecorderError
    ? error
    : new RecorderError('unavailable', error instanceof Error ? error.message : String(error));
