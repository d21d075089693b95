import { useEffect, useRef } from 'react';
import { appConfig } from '@/core/app-config';
import { startOver } from '../navigation/go-back';
import { useAccountState, useSession } from './account-state';

/** Which sets of routes the learner may open. A session that ends or begins leads back to the start address. */
export function useReachableRoutes() {
  const state = useAccountState();
  const session = useSession();
  const signIn = state === 'signedOut' || state === 'onboarding';
  const app = state === 'onboarded';

  const seen = useRef({ session, signIn });
  useEffect(() => {
    const before = seen.current;
    seen.current = { session, signIn };
    // Elsewhere the routes that were open have just been closed, and the navigator starts over by itself.
    if (before.session !== session && before.signIn && signIn) startOver();
  }, [session, signIn]);

  // Sample data are nobody's, so there every step can be opened by its address.
  const onboarding = appConfig.dataSource === 'http' ? state === 'onboarding' : signIn;
  return { signIn, onboarding, app };
}
