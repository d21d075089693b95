import { StyleSheet, View } from 'react-native';
import { usePalette } from './theme';

type ProgressBarProps = {
  /** From 0 to 1. */
  value: number;
  color?: string;
  height?: number;
  /** What a screen reader says the bar measures. */
  label?: string;
};

export function ProgressBar({ value, color, height = 6, label }: ProgressBarProps) {
  const { colors } = usePalette();
  // A share of nothing is no number, and counts as nothing done.
  const percent = Math.min(1, Math.max(0, value || 0)) * 100;
  const bar = { height, borderRadius: height / 2 };
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={label}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round(percent)}
      style={[styles.track, bar, { backgroundColor: colors.track }]}
    >
      <View style={[bar, { width: `${percent}%`, backgroundColor: color ?? colors.primary }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  track: { alignSelf: 'stretch', overflow: 'hidden' },
});
