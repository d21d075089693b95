/*
 * Works out the font size at which a line fits its view: a canvas measures the text at full size,
 * and `onLayout` reports the room.
 */
import { useState } from 'react';
import type { FittedSize, LineToFit } from './fitted-size.types';

let pen: CanvasRenderingContext2D | null | undefined;

function naturalWidth({ text, fontSize, fontFamily }: LineToFit) {
  pen ??= document.createElement('canvas').getContext('2d');
  if (!pen) return 0;
  pen.font = `${fontSize}px ${fontFamily}`;
  return pen.measureText(text).width;
}

/** A browser can't shrink a text to its place by itself. */
export function useFittedSize(line: LineToFit): FittedSize {
  const [room, setRoom] = useState(Number.POSITIVE_INFINITY);
  const natural = naturalWidth(line);
  // `smallest` is a share of the full size, not a size. With a natural width of 200 and room for
  // 151, the scale is 150 / 200 = 0.75, so 16 becomes 12; one pixel is kept spare. Before the
  // first layout the room is infinite and the text keeps its full size.
  const scale = natural <= room ? 1 : Math.max(line.smallest, (room - 1) / natural);
  return { fontSize: line.fontSize * scale, onLayout: (event) => setRoom(event.nativeEvent.layout.width) };
}
