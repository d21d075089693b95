/*
 * Draws two pitch curves, the learner's dashed, above a baseline with optional labels under it.
 * The points of a series are worked out once and feed both its smoothed path and its end dot, so
 * the dot sits on the last value. Curves and labels share one horizontal scale in viewBox units,
 * which the SVG then fits to the width it gets.
 */
import { View } from 'react-native';
import Svg, { Circle, Line, Path, Text as SvgText } from 'react-native-svg';
import { clamp } from '@/core/numbers';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { type Point, smoothPath } from '../inside/smooth-path';
import { fonts, usePalette } from '../theme';

const WIDTH = 330;
const HEIGHT = 124;
/**
 * Together with SPAN this leaves 10 units free on either side (10 + 310 = 320 of 330), room for
 * the end dot with its radius of 5.
 */
const LEFT = 10;
const SPAN = 310;
/**
 * The y of pitch 0. SVG counts y downwards, so pitch 1 lies higher, at 92 - 76 = 16.
 */
const LOW_PITCH = 92;
const PITCH_SPAN = 76;

type PitchLabel = {
  text: string;
  /** 0 at the left end of the curves, 1 at the right end. */
  at: number;
  bold?: boolean;
};

type PitchChartProps = {
  /** Relative pitch from 0 to 1, spread over the whole width. */
  model: readonly number[];
  learner: readonly number[];
  labels?: readonly PitchLabel[];
  accessibilityLabel?: string;
};

/**
 * Spreads a series over the full span whatever its length, so the two curves line up by their ends
 * and not by index.
 */
function place(series: readonly number[]): Point[] {
  // A lone value would otherwise divide 0 by 0 and get NaN as its x; this way it lands at the left
  // end.
  const steps = Math.max(1, series.length - 1);
  return series.map((pitch, index) => [LEFT + (SPAN * index) / steps, LOW_PITCH - PITCH_SPAN * clamp(pitch, 0, 1)]);
}

export function PitchChart({ model, learner, labels = [], accessibilityLabel }: PitchChartProps) {
  const { colors } = usePalette();
  const modelPoints = place(model);
  const learnerPoints = place(learner);
  const curve = { fill: 'none', strokeWidth: 3.5, strokeLinecap: 'round' as const };

  return (
    <View {...readAsOne(accessibilityLabel)}>
      <Svg width="100%" height={HEIGHT} viewBox={`0 0 ${WIDTH} ${HEIGHT}`}>
        <Line x1={0} y1={100} x2={WIDTH} y2={100} stroke={colors.line} strokeWidth={1} />
        <Path d={smoothPath(modelPoints)} stroke={colors.primary} {...curve} />
        <Path d={smoothPath(learnerPoints)} stroke={colors.record} strokeDasharray="7 6" {...curve} />
        <EndDot points={modelPoints} color={colors.primary} />
        <EndDot points={learnerPoints} color={colors.record} />
        {labels.map(({ text, at, bold }, index) => (
          <SvgText
            // biome-ignore lint/suspicious/noArrayIndexKey: a sentence can hold a word twice; only its place is its own.
            key={index}
            x={LEFT + SPAN * at}
            y={118}
            fontSize={12}
            fontFamily={bold ? fonts.bold : fonts.regular}
            fill={bold ? colors.ink : colors.muted}
          >
            {text}
          </SvgText>
        ))}
      </Svg>
    </View>
  );
}

function EndDot({ points, color }: { points: Point[]; color: string }) {
  const last = points.at(-1);
  return last ? <Circle cx={last[0]} cy={last[1]} r={5} fill={color} /> : null;
}
