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
