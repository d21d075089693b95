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
import { type Extent, followDelta } from '../inside/reveal-delta';

type Docked = { id: string; content: ReactNode };

type Page = {
  views: Set<View>;
  follow: () => void;
  /** Keeps what it is given at the foot of the page, until that is null. Missing for what stands there already. */
  dock?: (change: Docked) => void;
};

export const PageContext = createContext<Page | null>(null);

/**
 * What is to be said, or a verdict that asks for another try. Whenever the page changes, or the microphone at its foot
 * opens, the page brings it into view.
 */
export function InView(props: ViewProps) {
  const page = use(PageContext);
  const view = useRef<View>(null);
  useLayoutEffect(() => {
    const shown = view.current;
    // What stands at the foot is in view.
    if (!page?.dock || !shown) return;
    page.views.add(shown);
    return () => void page.views.delete(shown);
  }, [page]);
  return <View {...props} ref={view} collapsable={false} onLayout={page?.follow} />;
}

/** For a microphone's bar. Until it opens, the learner may scroll and listen elsewhere on the page. */
export function usePageFollows(isOpen: boolean) {
  const page = use(PageContext);
  const follow = useEffectEvent(() => page?.follow());
  useEffect(() => {
    if (isOpen) follow();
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

/** `start` belongs at the very top of what scrolls: it tells how far that has scrolled, also on the way. */
export function useFollowing(scroller: RefObject<ScrollView | null>, start: RefObject<View | null>) {
  const [views] = useState(() => new Set<View>());
  const isDue = useRef(false);
  const hasOpened = useRef(false);

  async function bringIntoView() {
    isDue.current = false;
    // A page that opens further down doesn't travel there.
    const animated = hasOpened.current;
    hasOpened.current = true;
    const frame = scroller.current?.getNativeScrollRef();
    // Who types needs the field in view.
    if (views.size === 0 || Keyboard.isVisible() || !frame || !start.current) return;
    const [page, content, ...shown] = await Promise.all([frame, start.current, ...views].map(extentOf));
    if (!page || !content) return;
    const filled = shown.filter(({ height }) => height > 0).map(({ top, height }) => ({ top: top - page.top, height }));
    const delta = followDelta(filled, page.height);
    if (Math.abs(delta) > 1) scroller.current?.scrollTo({ y: Math.max(0, page.top - content.top + delta), animated });
  }
  /** Once for all that changes at a time. */
  function follow() {
    if (isDue.current) return;
    isDue.current = true;
    requestAnimationFrame(() => void bringIntoView());
  }
  return { views, follow };
}
