import { type Href, router, useFocusEffect, useNavigation, useRouter } from 'expo-router';
import { useCallback, useEffect, useRef } from 'react';
import { answerBack } from '@/platform/back-button';

export function useCanGoBack(): boolean {
  return useNavigation().canGoBack();
}

/** Back to the screen before, or to `href` when a link opened this one first. */
export function useGoBack(href: Href): () => void {
  const router = useRouter();
  return () => (router.canGoBack() ? router.back() : router.replace(href));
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

/** Closes everything and lets the start address decide what the learner sees. */
export function startOver() {
  if (router.canDismiss()) router.dismissAll();
  router.replace('/');
}
