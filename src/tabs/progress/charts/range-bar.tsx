/*
 * Draws a score on a thin track: a pale band from its low to its high bound, and a dot at its
 * value. ChartFrame supplies the width in pixels, and fraction turns scores into shares of it.
 */
import { StyleSheet } from 'react-native';
import { Circle, Rect } from 'react-native-svg';
import type { ScaleScore } from '@/services/http/path/path-shared.records';
import { usePalette } from '@/ui/theme';
import { fraction, type ValueRange } from '../progress-model';
import { ChartFrame } from './chart-frame';

export function RangeBar({ score, range, color }: { score: ScaleScore; range: ValueRange; color: string }) {
  const { colors } = usePalette();
  return (
    <ChartFrame height={16} style={styles.bar}>
      {(width) => {
        const xOf = (value: number) => fraction(value, range) * width;
        // At width 200 and range 0 to 10, bounds 4 and 6 give a band of 40 from x = 80. The
        // minimum of 4 keeps a band visible when the bounds meet.
        const spread = Math.max(4, xOf(score.hi) - xOf(score.lo));
        return (
          <>
            <Rect x={0} y={7} width={width} height={2} rx={1} fill={colors.lineSoft} />
            <Rect x={xOf(score.lo)} y={4} width={spread} height={8} rx={4} fill={color} opacity={0.35} />
            <Circle cx={xOf(score.value)} cy={8} r={5} fill={color} />
          </>
        );
      }}
    </ChartFrame>
  );
}

const styles = StyleSheet.create({ bar: { flex: 1 } });
