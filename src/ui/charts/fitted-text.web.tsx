/*
 * Shows one line in a browser, in a smaller font where it would be too wide. A canvas measures the
 * text at its full size, layout reports the width of the box, and the two give the scale.
 */
import { useState } from 'react';
import { Text, type TextWeight, typeScale } from '../text';
import { fonts } from '../theme';
import type { FittedTextProps } from './fitted-text.types';

/**
 * One drawing context for all texts, made at the first measurement.
 */
let pen: CanvasRenderingContext2D | null | undefined;

function naturalWidth(text: string, fontSize: number, weight: TextWeight) {
  pen ??= document.createElement('canvas').getContext('2d');
  // Without a context the width counts as 0, which always fits, so the text keeps its full size.
  if (!pen) return 0;
  pen.font = `${fontSize}px ${fonts[weight]}`;
  return pen.measureText(text).width;
}

/** A browser can't shrink a text to its place by itself. */
export function FittedText({ text, variant, weight, smallest = 0.7, style }: FittedTextProps) {
  // Infinite until the first layout, so the first render is at full size.
  const [room, setRoom] = useState(Number.POSITIVE_INFINITY);
  const { fontSize } = typeScale[variant];
  const natural = naturalWidth(text, fontSize, weight);
  // A text of 200 in a room of 150 gets 149 / 200 = 0.745, with one pixel to spare. In a room of
  // 100 it would need 0.495, so it stops at 0.7 and is cut.
  const scale = natural <= room ? 1 : Math.max(smallest, (room - 1) / natural);
  return (
    <Text
      variant={variant}
      weight={weight}
      numberOfLines={1}
      onLayout={(event) => setRoom(event.nativeEvent.layout.width)}
      style={[style, { fontSize: fontSize * scale }]}
    >
      {text}
    </Text>
  );
}
