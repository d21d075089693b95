import type { NativeTouchEvent, View } from 'react-native';

/**
 * Whether a finger lies on a view, or so near to it. Android tells the view that a gesture's first finger hit of all
 * the others too.
 */
export function isTouching({ pageX, pageY }: NativeTouchEvent, view: View | null, near = 0): boolean {
  let isInside = false;
  view?.measure((_x, _y, width, height, left, top) => {
    const [x, y] = [pageX - left, pageY - top];
    isInside = x >= -near && x < width + near && y >= -near && y < height + near;
  });
  return isInside;
}
