/*
 * Sets up the coordinates for drawing characters: Box maps a square of BOX units onto the given
 * size, and PadGrid, drawn inside a Box, adds the frame with dashed middle lines and diagonals.
 * Children give positions in box units and need no scaling.
 */
import type { ReactNode } from 'react';
import Svg, { G, Line, Rect } from 'react-native-svg';
import { usePalette } from '@/ui/theme';
import { BOX } from '../geometry';

/** Shows what is drawn in the units of the box at any size. */
export function Box({ size, children }: { size: number; children: ReactNode }) {
  return (
    <Svg width={size} height={size} viewBox={`0 0 ${BOX} ${BOX}`}>
      {children}
    </Svg>
  );
}

export function PadGrid() {
  const { colors } = usePalette();
  // Leaves 6 units on each side for the border, which is 8 wide and centred on the edge: it runs
  // from 2 to 1022 of 1024 and isn't cut off.
  const side = BOX - 12;
  const middle = BOX / 2;
  const dashed = { stroke: colors.line, strokeDasharray: '28 22' };
  return (
    <G>
      <Rect
        x={6}
        y={6}
        width={side}
        height={side}
        rx={36}
        fill={colors.surface}
        stroke={colors.lineStrong}
        strokeWidth={8}
      />
      <Line x1={middle} y1={12} x2={middle} y2={BOX - 12} strokeWidth={5} {...dashed} />
      <Line x1={12} y1={middle} x2={BOX - 12} y2={middle} strokeWidth={5} {...dashed} />
      <Line x1={24} y1={24} x2={BOX - 24} y2={BOX - 24} strokeWidth={4} {...dashed} />
      <Line x1={BOX - 24} y1={24} x2={24} y2={BOX - 24} strokeWidth={4} {...dashed} />
    </G>
  );
}
