/*
 * Sends the learner from the start address to the screen that fits their account state. `Index`
 * draws nothing itself, except when the languages are unknown: then it stays and shows a screen
 * for that.
 */
import { useFocusEffect, useRouter } from 'expo-router';
import { useCallback } from 'react';
import { type AccountState, useAccountState } from '../auth/account-state';
import { LanguagesUnknownScreen } from '../auth/languages-unknown-screen';
import { reopenStep } from '../onboarding/steps';
import { homeHref, takeGoalFirst } from './home-routing';
import { isPathEnabled } from './path-access';
import { PATH_ROUTES } from './path-routes';

function firstScreen(state: Exclude<AccountState, 'languagesUnknown'>) {
  if (state === 'signedOut') return '/welcome';
  if (state === 'onboarding') return reopenStep();
  // The order matters: `takeGoalFirst` removes the mark as it reads it, so it may run only when
  // the path is open.
  return isPathEnabled() && takeGoalFirst() ? PATH_ROUTES.goal : homeHref(isPathEnabled());
}

/** The start address. It decides when it has focus: while it lay under other screens, anything may have changed. */
export function Index() {
  const router = useRouter();
  const state = useAccountState();
  useFocusEffect(
    useCallback(() => {
      // A change of state makes a new callback, so the effect runs again and leaves once the
      // languages are known.
      if (state !== 'languagesUnknown') router.replace(firstScreen(state));
    }, [router, state]),
  );
  return state === 'languagesUnknown' ? <LanguagesUnknownScreen /> : null;
}
