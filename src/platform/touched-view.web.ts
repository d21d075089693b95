import type { NativeTouchEvent, View } from 'react-native';

/** A browser tells of each finger what it has hit, and takes away the one that slides off. */
export const isTouching = ({ target }: NativeTouchEvent, view: View | null, _near?: number): boolean =>
  (view as Partial<Element> | null)?.contains?.(target as unknown as Element) ?? false;
