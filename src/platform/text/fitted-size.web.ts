import { useState } from 'react';
import type { FittedSize, LineToFit } from './fitted-size.types';

let pen: CanvasRenderingContext2D | null | undefined;

function widthAt(fontSize: number, { text, fontFamily }: LineToFit) {
  pen ??= document.createElement('canvas').getContext('2d');
  if (!pen) return 0;
  pen.font = `${fontSize}px ${fontFamily}`;
  return pen.measureText(text).width;
}

/** Letters don't shrink in proportion, least of all those of a fallback font: every size is measured for itself. */
function largestFitting(line: LineToFit, room: number) {
  const smallest = line.fontSize * line.smallest;
  let size = line.fontSize;
  // The room is told in whole points, rounded up at times.
  while (size > smallest && widthAt(size, line) > room - 1) size -= 0.5;
  return Math.max(size, smallest);
}

/** A browser can't shrink a text to its place by itself. */
export function useFittedSize(line: LineToFit): FittedSize {
  const [room, setRoom] = useState(Number.POSITIVE_INFINITY);
  return { fontSize: largestFitting(line, room), onLayout: (event) => setRoom(event.nativeEvent.layout.width) };
}
