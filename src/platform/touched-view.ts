import type { NativeTouchEvent, View } from 'react-native';

/** Whether a finger lies on a view. Android tells the view that a gesture's first finger hit of all the others too. */
export function isTouching({ pageX, pageY }: NativeTouchEvent, view: View | null): boolean {
  let isInside = false;
  view?.measure((_x, _y, width, height, left, top) => {
    isInside = pageX >= left && pageX < left + width && pageY >= top && pageY < top + height;
  });
  return isInside;
}
