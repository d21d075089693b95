import type { NativeTouchEvent, View } from 'react-native';

/** A browser tells of each finger what it has hit. */
export const isTouching = ({ target }: NativeTouchEvent, view: View | null): boolean =>
  (view as Partial<Element> | null)?.contains?.(target as unknown as Element) ?? false;
