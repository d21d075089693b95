import { StyleSheet, View } from 'react-native';
import { clamp } from '@/core/numbers';
import { usePalette } from '../theme';

/** A share of nothing is no number, and counts as nothing. */
export const portionOf = (value: number) => clamp(value || 0, 0, 1);

type MeterProps = {
  /** 0 to 1. */
  value: number;
  height: number;
  color: string;
  track?: string;
};

/** The drawing of a bar; `ProgressBar` also tells a screen reader what it shows. */
export function Meter({ value, height, color, track }: MeterProps) {
  const { colors } = usePalette();
  const shape = { height, borderRadius: height / 2 };
  return (
    <View style={[shape, styles.track, { backgroundColor: track ?? colors.track }]}>
      <View style={[shape, { width: `${portionOf(value) * 100}%`, backgroundColor: color }]} />
    </View>
  );
}

const styles = StyleSheet.create({ track: { overflow: 'hidden' } });
