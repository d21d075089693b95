/*
 * Draws a horizontal bar that is filled from its start in proportion to `value`.
 */
import { StyleSheet, View } from 'react-native';
import { usePalette } from '../theme';

type MeterProps = {
  /** 0 to 1; what lies outside is drawn as empty or full. */
  value: number;
  height: number;
  color: string;
  track?: string;
};

export function Meter({ value, height, color, track }: MeterProps) {
  const { colors } = usePalette();
  // Half the height makes the ends round. The fill has the same shape, and the track cuts off what
  // would stick out of its own ends when the fill is very short.
  const shape = { height, borderRadius: height / 2 };
  return (
    <View style={[shape, styles.track, { backgroundColor: track ?? colors.track }]}>
      <View style={[shape, { width: `${Math.min(1, Math.max(0, value)) * 100}%`, backgroundColor: color }]} />
    </View>
  );
}

const styles = StyleSheet.create({ track: { overflow: 'hidden' } });
