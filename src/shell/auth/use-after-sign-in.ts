import { useOnboarded } from '@/core/storage';
import { setTarget } from '@/core/target';
import { services } from '@/services';
import type { SignedIn } from '@/services/auth.types';
import { startOver } from '../go-back';
import { reopenStep, restoreAnswers, restoreOnboarding } from '../onboarding/steps';
import { currentSession } from '../session-end';

/** An account without saved answers studies at least what it is enrolled in. */
async function restoreTarget() {
  const { items } = await services.enrollment.list();
  if (items[0]) setTarget(items[0].target);
}

/** What follows a successful sign-in: the app itself, or the onboarding where this account left it. */
export function useAfterSignIn(): (result: SignedIn) => Promise<void> {
  const [, setOnboarded] = useOnboarded();
  return async ({ onboarded, onboarding }) => {
    if (!onboarded) {
      if (onboarding) restoreOnboarding(onboarding);
      // The code is used up. Going back from here must not lead to where it is asked for.
      startOver(reopenStep());
      return;
    }
    const session = currentSession();
    // Signing out erased the languages. They come back before the app opens, or it would teach the wrong one.
    if (onboarding) restoreAnswers(onboarding);
    else await restoreTarget().catch(() => undefined);
    if (session === currentSession()) setOnboarded(true);
  };
}
