import { isValidElement, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';

const TALL_CAPITALS = /[ẤẦẨẪẮẰẲẴẾỀỂỄỐỒỔỖ]/;

function plainText(node: ReactNode): string {
  if (Array.isArray(node)) return node.map(plainText).join('');
  if (isValidElement<{ children?: ReactNode }>(node)) return plainText(node.props.children);
  return typeof node === 'string' ? node : '';
}

/**
 * A phone draws nothing outside the box of a text, and the second mark of a capital such as "Ế" rises above the first
 * line. Room within the box saves it, and a margin as far below zero keeps the text in its place.
 */
export function toneMarkRoom(children: ReactNode, style: StyleProp<TextStyle>): TextStyle | undefined {
  const { fontSize = 0, textTransform, backgroundColor, ...box } = StyleSheet.flatten(style);
  const text = plainText(children);
  if (!TALL_CAPITALS.test(textTransform === 'uppercase' ? text.toUpperCase() : text)) return undefined;
  const margin = box.marginTop ?? box.marginVertical ?? box.margin ?? 0;
  const padding = box.paddingTop ?? box.paddingVertical ?? box.padding ?? 0;
  if (backgroundColor || typeof margin !== 'number' || typeof padding !== 'number') return undefined;
  const room = Math.ceil(fontSize * 0.3);
  return { marginTop: margin - room, paddingTop: padding + room };
}
