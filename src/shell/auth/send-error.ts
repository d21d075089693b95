import { errorCodeOf } from '@/services/errors';

type SendTrouble = 'rate_limited' | 'emailInvalid' | 'network';

export function sendErrorFor(error: unknown): SendTrouble {
  const code = errorCodeOf(error);
  if (code === 'rate_limited') return 'rate_limited';
  return code === 'validation_error' ? 'emailInvalid' : 'network';
}
