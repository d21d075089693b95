import type { SignInFailure, SignInResult } from '@/services/auth.types';
import { useStillHere } from '../navigation/still-here';
import { signIn } from './account-state';

/**
 * Waits for the gateway's word on a sign-in and acts on it; answers a refusal, for the screen to show. A learner who
 * has gone back meanwhile has given it up: nobody is signed in behind their back.
 */
export function useSignIn(): (attempt: Promise<SignInResult>) => Promise<SignInFailure | null> {
  const isStillHere = useStillHere();
  return async (attempt) => {
    const result = await attempt;
    if (!result.ok) return result;
    if (isStillHere()) signIn(result);
    return null;
  };
}
