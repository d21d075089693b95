import { type Href, router, useFocusEffect, useNavigation, useRouter } from 'expo-router';
import { useCallback, useEffect, useRef } from 'react';
import { answerBack } from '@/platform/back-button';
import { homeHref } from './home-routing';
import { isPathEnabled } from './path-access';

/** Back to the screen before, or to `href` when a link opened this one first. */
export function useGoBack(href: Href): () => void {
  const router = useRouter();
  const navigation = useNavigation();
  return () => {
    // This screen is closing already. Another step back would take the one below with it.
    if (!navigation.isFocused()) return;
    if (router.canGoBack()) router.back();
    else router.replace(href);
  };
}

/** A screen's own answer to the system's back button, while it has focus. */
export function useBackAnswer(answer: () => void) {
  const latest = useRef(answer);
  useEffect(() => {
    latest.current = answer;
  });
  useFocusEffect(useCallback(() => answerBack(() => latest.current()), []));
}

/** To a home tab from a screen above it, closing what lies between: `navigate` would lay a second set of tabs on top. */
export const openTab = (href: Href) => router.dismissTo(href);

/** To the tab that is this learner's home. One that their set hides would load for nothing before it gives way. */
export const openHome = () => openTab(homeHref(isPathEnabled()));

/** Closes everything. Unless told where to go, the start address decides what the learner sees. */
export function startOver(href: Href = '/') {
  if (router.canDismiss()) router.dismissAll();
  router.replace(href);
}
