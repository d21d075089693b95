export type ErrorParams = Readonly<Record<string, unknown>>;

/** The one way in which a service operation fails. Screens branch on `code`. */
export class ServiceError extends Error {
  override name = 'ServiceError';

  constructor(
    readonly code: string,
    message: string = code,
    readonly params: ErrorParams = {},
  ) {
    super(message);
  }
}

export type RecorderErrorCode = 'permission' | 'unavailable';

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
