/*
 * Shows a value as a bar with its verdict in words above, and optionally a tick at the limit and a
 * note below. The name and the verdict are joined into one label for screen readers.
 */
import { StyleSheet, View } from 'react-native';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import type { PronunciationLevel } from '@/services/constants';
import { Meter } from '../inside/meter';
import { Text } from '../text';
import { usePalette } from '../theme';

type LevelMeterProps = {
  label: string;
  /** 0 to 1. */
  value: number;
  /** The limit, marked on the track: 0 to 1. */
  threshold?: number;
  /**
   * Picks the colours of the verdict and the bar. It isn't derived from `value` and `threshold`,
   * so the caller has to keep the three in agreement.
   */
  level: PronunciationLevel;
  /** The verdict in words. */
  valueLabel: string;
  note?: string;
};

/**
 * A `threshold` of 0.6 puts the tick 60% along the track. It is compared with undefined, so a
 * limit of 0 is marked too.
 */
export function LevelMeter({ label, value, threshold, level, valueLabel, note }: LevelMeterProps) {
  const { colors, levels } = usePalette();
  return (
    <View {...readAsOne(`${label}: ${valueLabel}`)} style={styles.meter}>
      <View style={styles.header}>
        <Text variant="bodyS" weight="bold" style={styles.label}>
          {label}
        </Text>
        <Text variant="small" weight="bold" style={[styles.verdict, { color: levels[level].fg }]}>
          {valueLabel}
        </Text>
      </View>
      <View>
        <Meter value={value} height={10} color={levels[level].bar} />
        {threshold !== undefined && (
          <View style={[styles.threshold, { start: `${threshold * 100}%`, backgroundColor: colors.ink }]} />
        )}
      </View>
      {note ? (
        <Text variant="caption" tone="muted">
          {note}
        </Text>
      ) : null}
    </View>
  );
}

/**
 * The tick is 18 high and starts 4 above the bar of 10, so it stands out by 4 on both sides.
 */
const styles = StyleSheet.create({
  meter: { gap: 8 },
  header: { flexDirection: 'row', alignItems: 'baseline', justifyContent: 'space-between', gap: 8 },
  label: { flexShrink: 1 },
  verdict: { flexShrink: 1, textAlign: 'right' },
  threshold: { position: 'absolute', top: -4, width: 2, height: 18 },
});
