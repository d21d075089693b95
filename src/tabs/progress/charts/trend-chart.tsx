/*
 * Draws a score's history as a line with dots over a baseline. trendDots turns dates and values
 * into pixel positions once ChartFrame knows the width, and the line and circles share those
 * positions. Points must come in date order, since the first and last set the time span.
 */
import { Circle, Line, Polyline } from 'react-native-svg';
import { usePalette } from '@/ui/theme';
import { fraction, type TrendPoint, type ValueRange } from '../progress-model';
import { ChartFrame } from './chart-frame';

const HEIGHT = 84;
const MARGIN = 8;
const BASELINE = HEIGHT - MARGIN;

/** Points that all share one date stand in the middle, like a single one. */
export function trendDots(points: readonly TrendPoint[], range: ValueRange, width: number) {
  // With no points both ends parse to NaN, which does no harm because there is nothing to map.
  const times = { lo: Date.parse(points[0]?.week ?? ''), hi: Date.parse(points.at(-1)?.week ?? '') };
  // SVG's y grows downwards, so a value at range.lo lands on 76 and one at range.hi on 8. At width
  // 316 the dots span 300 pixels, and a lone point stands at 8 + 0.5 * 300 = 158. A NaN share
  // falls back to the left margin.
  return points.map(({ week, value }) => ({
    x: MARGIN + (fraction(Date.parse(week), times) || 0) * (width - 2 * MARGIN),
    y: BASELINE - fraction(value, range) * (BASELINE - MARGIN),
  }));
}

export function TrendChart({ points, range, label }: { points: TrendPoint[]; range: ValueRange; label: string }) {
  const { colors } = usePalette();
  return (
    <ChartFrame height={HEIGHT} label={label}>
      {(width) => {
        const dots = trendDots(points, range, width);
        return (
          <>
            <Line x1={MARGIN} y1={BASELINE} x2={width - MARGIN} y2={BASELINE} stroke={colors.lineSoft} />
            {dots.length > 1 && (
              <Polyline
                points={dots.map(({ x, y }) => `${x},${y}`).join(' ')}
                fill="none"
                stroke={colors.primary}
                strokeWidth={2.5}
                strokeLinejoin="round"
                strokeLinecap="round"
              />
            )}
            {dots.map(({ x, y }, place) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: two points may share a date.
              <Circle key={place} cx={x} cy={y} r={place === dots.length - 1 ? 5 : 3.5} fill={colors.primary} />
            ))}
          </>
        );
      }}
    </ChartFrame>
  );
}
