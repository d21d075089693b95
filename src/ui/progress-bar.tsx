import { StyleSheet, View } from 'react-native';
import { Meter, portionOf } from './inside/meter';
import { usePalette } from './theme';

type ProgressBarProps = {
  /** From 0 to 1. */
  value: number;
  color?: string;
  height?: number;
  /** What a screen reader says the bar measures. */
  label?: string;
  /** The colour of what is left to do. */
  track?: string;
  /** What a screen reader counts up to, where that isn't per cent. */
  max?: number;
};

export function ProgressBar({ value, color, height = 6, label, track, max = 100 }: ProgressBarProps) {
  const { colors } = usePalette();
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={label}
      aria-valuemin={0}
      aria-valuemax={max}
      aria-valuenow={Math.round(portionOf(value) * max)}
      style={styles.bar}
    >
      <Meter value={value} height={height} color={color ?? colors.primary} track={track} />
    </View>
  );
}

const styles = StyleSheet.create({ bar: { alignSelf: 'stretch' } });
