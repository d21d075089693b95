/*
 * Sorts an unknown error into four reasons; 'validation_error' becomes 'emailInvalid', and an
 * unlisted code becomes 'failed'.
 */
import { errorCodeOf } from '@/services/errors';

type SendTrouble = 'rate_limited' | 'emailInvalid' | 'network' | 'failed';

export function sendErrorFor(error: unknown): SendTrouble {
  const code = errorCodeOf(error);
  if (code === 'rate_limited' || code === 'network') return code;
  return code === 'validation_error' ? 'emailInvalid' : 'failed';
}
