/*
 * Holds the marks of a character drawing, in box units: pen lines, ink, numbers and arrows.
 * InkStroke and StrokeArrow build on PenLine, which spreads the caller's props last, so they can
 * override its round caps and joins.
 */
import { Circle, G, Path, type PathProps, Text } from 'react-native-svg';
import { fonts } from '@/ui/theme';
import { distance, type Point, type Polyline } from '../geometry';

const INK_WIDTH = 52;
const BARB_BACK = 48;
const BARB_ASIDE = 0.6 * BARB_BACK;

/** An open line through the points, as a round pen draws it. */
export function PenLine({ points, ...pen }: { points: Polyline } & PathProps) {
  if (points.length === 0) return null;
  const path = `M${points.map((point) => `${point[0].toFixed(1)} ${point[1].toFixed(1)}`).join('L')}`;
  return <Path d={path} fill="none" strokeLinecap="round" strokeLinejoin="round" {...pen} />;
}

export function InkStroke({ points, color, width = INK_WIDTH }: { points: Polyline; color: string; width?: number }) {
  const [dot] = points;
  // A path with one point has no segment and would draw nothing, so a dot is a circle as wide as
  // the pen.
  if (dot && points.length === 1) return <Circle cx={dot[0]} cy={dot[1]} r={width / 2} fill={color} />;
  return <PenLine points={points} stroke={color} strokeWidth={width} />;
}

export function StrokeNumber({ at, label, color, ink }: { at: Point; label: string; color: string; ink: string }) {
  return (
    <G>
      <Circle cx={at[0]} cy={at[1]} r={40} fill={color} />
      <Text x={at[0]} y={at[1] + 15} textAnchor="middle" fontSize={44} fontFamily={fonts.bold} fill={ink}>
        {label}
      </Text>
    </G>
  );
}

export function StrokeArrow({ median, color }: { median: Polyline; color: string }) {
  const [before, tip] = median.slice(-2);
  if (!before || !tip) return null;
  // Two equal last points would divide by zero; with 1 the direction is 0 and both barbs fall on
  // the tip.
  const length = distance(before, tip) || 1;
  const dx = (tip[0] - before[0]) / length;
  const dy = (tip[1] - before[1]) / length;
  // Goes back along the line, then sideways: from (0, 0) to a tip at (100, 0) the barbs end at
  // (52, 28.8) and (52, -28.8).
  const barb = (aside: number): Point => [tip[0] - BARB_BACK * dx - aside * dy, tip[1] - BARB_BACK * dy + aside * dx];
  return (
    <G opacity={0.85}>
      <PenLine points={median} stroke={color} strokeWidth={14} strokeDasharray="30 22" />
      <PenLine points={[barb(BARB_ASIDE), tip, barb(-BARB_ASIDE)]} stroke={color} strokeWidth={14} />
    </G>
  );
}
