export type ErrorParams = Readonly<Record<string, unknown>>;

/** The gateway's codes on which screens branch. Any other code of the gateway reads as "server_error". */
export const GATEWAY_CODES = [
  'unauthorized',
  'invalid_code',
  'code_expired',
  'rate_limited',
  'lane_busy',
  'audio_quality',
  'turn_too_long',
  'not_found',
  'validation_error',
  'server_error',
  'maintenance',
  'app_update_required',
  'feature_disabled',
  'account_suspended',
  'l1_equals_target',
  'floor_locked',
  'not_implemented',
  'too_short',
  'section_closed',
  'grading_in_progress',
  'conversation_finished',
  'path_locked',
] as const;
export type GatewayCode = (typeof GATEWAY_CODES)[number];

/** "network": no answer came. "bad_response": an answer came that can't be read. */
export type ServiceErrorCode = GatewayCode | 'network' | 'bad_response';

/** The one way in which a service operation fails. Screens branch on `code`. */
export class ServiceError extends Error {
  override name = 'ServiceError';
  /** The session in which the request was made is over. */
  isOfEndedSession = false;
  /** That of the answer; 0 where none came. */
  readonly status: number = 0;

  constructor(
    readonly code: ServiceErrorCode,
    message: string = code,
    readonly params: ErrorParams = {},
  ) {
    super(message);
  }
}

export const errorCodeOf = (error: unknown) => (error instanceof ServiceError ? error.code : null);

export const statusOf = (error: unknown) => (error instanceof ServiceError ? error.status : 0);

export const hasCode = (error: unknown, code: ServiceErrorCode): error is ServiceError => errorCodeOf(error) === code;

/**
 * Whether the gateway may have done the work all the same: a proxy gives up while the gateway behind it carries on.
 * What must count once then keeps its id, or the app asks what the gateway has, before it sends again, gives up or
 * calls anything safe.
 */
export function leavesDoubt(error: unknown): boolean {
  const code = errorCodeOf(error);
  return code === 'network' || code === 'server_error' || code === 'bad_response';
}

/** Whether to send the same request once more: it may get through a moment later. */
export function isWorthResending(error: unknown): boolean {
  const code = errorCodeOf(error);
  return code === null || leavesDoubt(error) || code === 'rate_limited' || code === 'lane_busy';
}

const REFUSALS: readonly unknown[] = ['validation_error', 'not_found', 'audio_quality', 'turn_too_long', 'too_short'];

/** Whether to keep what was sent for another try. Else the gateway will never take it, however often it is sent. */
export const isWorthKeeping = (error: unknown) => !REFUSALS.includes(errorCodeOf(error));

/** Whether to let all other requests wait too: none would get through now. */
export function isOutage(error: unknown): boolean {
  const code = errorCodeOf(error);
  return code === 'network' || code === 'maintenance' || code === 'rate_limited';
}
