import { StyleSheet, type ViewStyle } from 'react-native';
import type { ReactTestInstance } from 'react-test-renderer';

/** The value that the nearest box around an element gives to a style, for what only the eye can see. */
export function styleAround(element: ReactTestInstance, name: keyof ViewStyle) {
  for (let box = element.parent; box; box = box.parent) {
    const style = typeof box.type === 'string' ? StyleSheet.flatten<ViewStyle>(box.props.style) : undefined;
    if (style?.[name] !== undefined) return style[name];
  }
  return undefined;
}
