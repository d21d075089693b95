import {
  createContext,
  type ReactNode,
  type RefObject,
  use,
  useEffect,
  useEffectEvent,
  useId,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { Keyboard, type ScrollView, View, type ViewProps } from 'react-native';
import type { MeasuredView } from '@/platform/accessibility/focused-field.types';
import { type Extent, followTo, type Sight } from '../inside/reveal-delta';

type Docked = { id: string; content: ReactNode };

type Page = {
  views: Set<View>;
  follow: () => void;
  /** The same, also for a learner who has scrolled elsewhere. */
  bringBack: () => void;
  /** Keeps what it is given at the foot of the page, until that is null. Missing for what stands there already. */
  dock?: (change: Docked) => void;
};

export const PageContext = createContext<Page | null>(null);

/**
 * What is to be said, or a verdict that asks for another try. The page brings it into view when it comes up or changes,
 * and when the microphone at the foot opens; what else changes there doesn't push it out of view.
 */
export function InView(props: ViewProps) {
  const page = use(PageContext);
  const view = useRef<View>(null);
  // What stands at the foot is in view.
  const views = page?.dock && page.views;
  const bringBack = useEffectEvent(() => page?.bringBack());
  useLayoutEffect(() => {
    const shown = view.current;
    if (!views || !shown) return;
    views.add(shown);
    bringBack();
    return () => void views.delete(shown);
  }, [views]);
  return <View {...props} ref={view} collapsable={false} onLayout={page?.follow} />;
}

/** For a microphone's bar. Until it opens, the learner may scroll and listen elsewhere on the page. */
export function usePageFollows(isOpen: boolean) {
  const page = use(PageContext);
  const bringBack = useEffectEvent(() => page?.bringBack());
  useEffect(() => {
    if (isOpen) bringBack();
  }, [isOpen]);
}

/**
 * Stands at the foot of the page, wherever in the page it is drawn: what changes above must not move it off the screen.
 * With another `key` it is shielded anew from the second half of a double tap.
 */
export function AtFoot({ children }: { children: ReactNode }) {
  const id = useId();
  const dock = use(PageContext)?.dock;
  useLayoutEffect(() => dock?.({ id, content: children }), [dock, id, children]);
  useLayoutEffect(() => () => dock?.({ id, content: null }), [dock, id]);
  return dock ? null : children;
}

/** What changes there keeps its place. */
export function changeFoot(foot: readonly Docked[], change: Docked): readonly Docked[] {
  if (change.content === null) return foot.filter(({ id }) => id !== change.id);
  const isNew = foot.every(({ id }) => id !== change.id);
  return isNew ? [...foot, change] : foot.map((one) => (one.id === change.id ? change : one));
}

const extentOf = (view: MeasuredView) =>
  new Promise<Extent>((resolve) => {
    view.measureInWindow((_x, top, _width, height) => resolve({ top, height }));
  });

const NOTHING: Sight = { height: 0, views: [] };

/** `start` belongs at the very top of what scrolls: it tells how far that has scrolled, also on the way. */
export function useFollowing(scroller: RefObject<ScrollView | null>, start: RefObject<View | null>) {
  const [views] = useState(() => new Set<View>());
  const isDue = useRef(false);
  const hasOpened = useRef(false);
  const seen = useRef(NOTHING);
  const place = useRef(0);

  async function bringIntoView() {
    isDue.current = false;
    // A page that opens further down doesn't travel there.
    const animated = hasOpened.current;
    hasOpened.current = true;
    const frame = scroller.current?.getNativeScrollRef();
    if (Keyboard.isVisible()) {
      // Who types needs the field in view. What is to be said comes back afterwards.
      seen.current = NOTHING;
      return;
    }
    if (views.size === 0 || !frame || !start.current) return;
    const [page, content, ...shown] = await Promise.all([frame, start.current, ...views].map(extentOf));
    // Another screen covers this one.
    if (!page?.height || !content) return;
    const filled = shown.filter(({ height }) => height > 0);
    const now = { height: page.height, views: filled.map((view) => ({ ...view, top: view.top - content.top })) };
    const scrolled = page.top - content.top;
    if (scrolled !== place.current) {
      // Perhaps the page is still on its way. Whether the learner is elsewhere shows when it rests.
      place.current = scrolled;
      follow();
      return;
    }
    const y = followTo(now, seen.current, scrolled);
    seen.current = now;
    if (Math.abs(y - scrolled) > 1) scroller.current?.scrollTo({ y, animated });
  }
  /** Once for all that changes at a time. */
  function follow() {
    if (isDue.current) return;
    isDue.current = true;
    requestAnimationFrame(() => void bringIntoView());
  }
  function bringBack() {
    seen.current = NOTHING;
    follow();
  }
  return { views, follow, bringBack };
}
