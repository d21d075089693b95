import { type Href, router, useFocusEffect, useNavigation, useRouter } from 'expo-router';
import { useCallback, useEffect, useRef, useSyncExternalStore } from 'react';
import { answerBack } from '@/platform/back-button';

/** Whether there is a screen to go back to; it can change while this one is open. */
export function useCanGoBack(): boolean {
  const navigation = useNavigation();
  return useSyncExternalStore(
    (listener) => navigation.addListener('state', listener),
    () => navigation.canGoBack(),
  );
}

const DOUBLE_TAP_MS = 350;
let lastLeftAt = Number.NEGATIVE_INFINITY;

/**
 * Back to the screen before, or to `href` when a link opened this one first. The second half of a double tap lands on
 * the same button of the screen below and must not close that one too.
 */
export function useGoBack(href: Href): () => void {
  const router = useRouter();
  return () => {
    const now = performance.now();
    if (now - lastLeftAt < DOUBLE_TAP_MS) return;
    lastLeftAt = now;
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

/** Closes everything. Unless told where to go, the start address decides what the learner sees. */
export function startOver(href: Href = '/') {
  if (router.canDismiss()) router.dismissAll();
  router.replace(href);
}
