/*
 * Sends the learner from the start address to the first screen that fits: welcome or an onboarding
 * step, the goal, or home. The choice is made while rendering and only reads; the goal flag is
 * used up afterwards, in an effect.
 */
import { Redirect } from 'expo-router';
import { useEffect, useState } from 'react';
import { isOnboarded } from '@/core/storage';
import { getToken } from '@/services/token-store';
import { homeHref, peekGoalFirst, takeGoalFirst } from './home-routing';
import { reopenStep } from './onboarding/steps';
import { isPathEnabled } from './path-access';
import { PATH_ROUTES } from './path-routes';

function firstScreen(): { href: string; isGoalFirst?: boolean } {
  if (!isOnboarded()) return { href: getToken() === null ? '/welcome' : reopenStep() };
  if (isPathEnabled() && peekGoalFirst()) return { href: PATH_ROUTES.goal, isGoalFirst: true };
  return { href: homeHref(isPathEnabled()) };
}

/** The start address. It decides once per opening; another look would already find the one-time goal flag gone. */
export function Index() {
  // The function itself is passed, not its result, so later renders keep the first choice even if
  // the path is switched meanwhile.
  const [{ href, isGoalFirst = false }] = useState(firstScreen);
  useEffect(() => {
    if (isGoalFirst) takeGoalFirst();
  }, [isGoalFirst]);
  return <Redirect href={href} />;
}
