const MARGIN = 8;
const ROOM_BELOW = 56;

/**
 * By how much a scroll view scrolls so that a field can be seen; more than 0 moves the content up.
 * `top` is the field's distance from the top of the visible area.
 */
export function revealDelta(top: number, height: number, viewHeight: number): number {
  const isTooTall = height + MARGIN + ROOM_BELOW >= viewHeight;
  if (top < MARGIN || isTooTall) return top - MARGIN;
  return Math.max(0, top + height + ROOM_BELOW - viewHeight);
}

export type Extent = { top: number; height: number };

/** The same for several views at once: the lowest comes into view, with as many of those above it as fit. */
export function followDelta(views: readonly Extent[], viewHeight: number): number {
  const [lowest, ...others] = [...views].sort((a, b) => b.top - a.top);
  if (!lowest) return 0;
  const end = lowest.top + lowest.height + MARGIN;
  const fits = (top: number) => end - top <= viewHeight;
  const top = others.map((view) => view.top - MARGIN).findLast(fits) ?? lowest.top - MARGIN;
  if (top < 0 || !fits(top)) return top;
  return Math.max(0, end - viewHeight);
}

/** The height of a page, and what it keeps in view there, measured from the very top of what scrolls. */
export type Sight = { height: number; views: readonly Extent[] };

/** How far a page scrolls after a change. Who has scrolled elsewhere stays there, unless the views themselves changed. */
export function followTo(now: Sight, before: Sight, scrolled: number): number {
  const placeFor = ({ height, views }: Sight) => {
    const inFrame = views.map((view) => ({ ...view, top: view.top - scrolled }));
    return Math.max(0, scrolled + followDelta(inFrame, height));
  };
  const heights = ({ views }: Sight) => views.map(({ height }) => Math.round(height)).join();
  const isElsewhere = Math.abs(placeFor(before) - scrolled) > 1;
  return isElsewhere && heights(now) === heights(before) ? scrolled : placeFor(now);
}
