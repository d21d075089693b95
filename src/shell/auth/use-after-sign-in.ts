import { useOnboarded } from '@/core/storage';
import { setTarget } from '@/core/target';
import { services } from '@/services';
import type { SignedIn } from '@/services/auth.types';
import { ServiceError } from '@/services/errors';
import { startOver } from '../go-back';
import { reopenStep, restoreAnswers, restoreOnboarding } from '../onboarding/steps';
import { currentSession } from '../session-end';

/** An account without saved answers studies at least what it is enrolled in. */
async function restoreTarget() {
  const session = currentSession();
  const { items } = await services.enrollment.list();
  if (items[0] && session === currentSession()) setTarget(items[0].target);
}

const isLost = (error: unknown) => error instanceof ServiceError && error.code === 'network';

/**
 * What follows a successful sign-in: the app itself, or the onboarding where this account left it. Answers false when
 * the connection broke before the app knew the account's language: it can be tried again.
 */
export function useAfterSignIn(): (result: SignedIn) => Promise<boolean> {
  const [, setOnboarded] = useOnboarded();
  return async ({ onboarded, onboarding }) => {
    if (!onboarded) {
      if (onboarding) restoreOnboarding(onboarding);
      // The code is used up. Going back from here must not lead to where it is asked for.
      startOver(reopenStep());
      return true;
    }
    const session = currentSession();
    // Signing out erased the languages. They come back before the app opens, or it would teach the wrong one.
    if (onboarding) {
      restoreAnswers(onboarding);
    } else {
      try {
        await restoreTarget();
      } catch (error) {
        if (isLost(error)) return false;
      }
    }
    if (session === currentSession()) setOnboarded(true);
    return true;
  };
}
