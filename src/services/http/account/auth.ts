/*
 * Signs a learner in with an emailed code or with a provider's ID token. `requestCode` stores the
 * address once the gateway has accepted it, and `verifyCode` takes it from there unless it is
 * given another. Both ways of signing in read the answer with `verifyResponse` and turn errors
 * into a result with a reason, whereas `requestCode` lets its errors through to the caller.
 */
import { KEYS, storage } from '@/core/storage';
import type { AuthService, SignedIn, SignInResult, SocialCredentials } from '../../auth.types';
import { hasCode, ServiceError, type ServiceErrorCode } from '../../errors';
import { apiPath } from '../transport/api-path';
import { GatewayError } from '../transport/client';
import type { HttpContext } from '../transport/client.types';
import { type SignInAnswer, verifyResponse } from './auth.records';

const signedIn = (answer: SignInAnswer): SignedIn => ({ ok: true, ...answer });

/**
 * Null means that the error is of another kind, so callers go on to their next guess with `??`.
 */
function suspended(error: unknown): SignInResult | null {
  if (!hasCode(error, 'account_suspended')) return null;
  const { until } = error.params;
  return { ok: false, reason: 'suspended', until: typeof until === 'string' ? until : null };
}

/**
 * Codes that aren't listed fall through to `suspended` and then to `unexplained`.
 */
const CODE_FAILURES: { [Code in ServiceErrorCode]?: 'invalid' | 'expired' | 'rate_limited' } = {
  invalid_code: 'invalid',
  code_expired: 'expired',
  rate_limited: 'rate_limited',
};

const unexplained = (error: unknown) => (hasCode(error, 'network') ? 'network' : 'failed');

function codeFailure(error: unknown): SignInResult {
  const reason = error instanceof ServiceError ? CODE_FAILURES[error.code] : undefined;
  return reason ? { ok: false, reason } : (suspended(error) ?? { ok: false, reason: unexplained(error) });
}

function socialFailure(error: unknown): SignInResult {
  // With these the gateway turned the sign-in itself down. A 500, for example, ends as `failed`
  // instead.
  const isRejected = error instanceof GatewayError && [400, 401, 404].includes(error.status);
  return suspended(error) ?? { ok: false, reason: isRejected ? 'rejected' : unexplained(error) };
}

export function createHttpAuth({ api }: HttpContext, social: SocialCredentials | null): AuthService {
  // Read each time: the end of a session erases it.
  const pendingEmail = () => storage.getText(KEYS.email) ?? '';
  // Requests are numbered as they start, and `latestSent` keeps the highest number that succeeded.
  // A failed one never raises it, so it can't displace an earlier address.
  let codeRequests = 0;
  let latestSent = 0;

  return {
    socialProviders: async () => social?.available() ?? [],
    pendingSocial: () => null,
    pendingEmail,

    async requestCode(email) {
      codeRequests += 1;
      const request = codeRequests;
      await api.post('/v1/auth/code', { email }, null, { auth: false });
      // A learner who waits too long for one address may have had a code sent to another.
      if (request < latestSent) return;
      latestSent = request;
      storage.set(KEYS.email, email);
    },

    async verifyCode(code, email = pendingEmail()) {
      try {
        return signedIn(await api.post('/v1/auth/verify', { email, code }, verifyResponse, { auth: false }));
      } catch (error) {
        return codeFailure(error);
      }
    },

    async signInWith(provider) {
      if (social === null) return { ok: false, reason: 'unavailable' };
      let idToken: string | null;
      // Kept apart from the request below: an error while getting the token means `unavailable`,
      // and nothing has been sent yet.
      try {
        idToken = await social.getIdToken(provider);
      } catch {
        return { ok: false, reason: 'unavailable' };
      }
      if (idToken === null) return { ok: false, reason: 'cancelled' };
      try {
        const body = { id_token: idToken };
        return signedIn(await api.post(apiPath`/v1/auth/${provider}`, body, verifyResponse, { auth: false }));
      } catch (error) {
        return socialFailure(error);
      }
    },
  };
}
