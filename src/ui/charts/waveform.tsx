import { StyleSheet, View } from 'react-native';
import { usePalette } from '../theme';

type WaveformProps = {
  /** Of each bar, in points. */
  heights: readonly number[];
  /** So many bars from the left are drawn in `color`; without it, all of them. */
  activeCount?: number;
  color?: string;
  barWidth?: number;
  gap?: number;
  height?: number;
};

export function Waveform({ heights, activeCount, color, barWidth = 4, gap = 4, height = 56 }: WaveformProps) {
  const { colors } = usePalette();
  const isActive = (place: number) => activeCount === undefined || place < activeCount;
  return (
    <View aria-hidden style={[styles.row, { gap, height }]}>
      {heights.map((barHeight, index) => (
        <View
          // biome-ignore lint/suspicious/noArrayIndexKey: a bar is its place in the row.
          key={index}
          style={{
            width: barWidth,
            height: barHeight,
            borderRadius: barWidth / 2,
            backgroundColor: isActive(index) ? (color ?? colors.primary) : colors.waveIdle,
          }}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center' } });
