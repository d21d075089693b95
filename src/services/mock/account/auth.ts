/*
 * Stands in for the sign-in service without a server. Social sign-in and an accepted code both end
 * in the same new learner, after a delay.
 */
import type { AuthService, SignedIn } from '../../auth.types';
import { delay } from '../delay';
import { MOCK_EMAIL } from './profile';

const WRONG_CODE = '428163';
const EXPIRED_CODE = '735204';

const NEW_LEARNER: SignedIn = { ok: true, account: { id: 'sample', email: MOCK_EMAIL }, token: null, onboarded: false };

/** Signs anybody in, but for two codes that show what a refused one looks like. */
export function createMockAuth({
  latencyMs = 350,
  email = MOCK_EMAIL,
}: {
  latencyMs?: number;
  email?: string;
} = {}): AuthService {
  return {
    socialProviders: async () => ['apple', 'google'],
    async signInWith() {
      await delay(latencyMs);
      return NEW_LEARNER;
    },
    pendingEmail: () => email,
    requestCode: () => delay(latencyMs),
    // The delay comes before the code is looked at, so a refusal takes as long as a success.
    async verifyCode(code) {
      await delay(latencyMs);
      if (code === WRONG_CODE) return { ok: false, reason: 'invalid' };
      if (code === EXPIRED_CODE) return { ok: false, reason: 'expired' };
      return NEW_LEARNER;
    },
  };
}
