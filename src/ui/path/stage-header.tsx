/*
 * Heads a stage with its title, optional lines around it and a progress bar below. The component
 * keeps no state and does no arithmetic: the caller supplies the wording, and `progress` goes to
 * `ProgressBar` as it is. Texts and track take their colours from the `journey` group of the
 * palette, while the fill is left to the bar's default.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ProgressBar } from '../progress-bar';
import { Text } from '../text';
import { usePalette } from '../theme';

type StageHeaderProps = {
  title: string;
  caption?: string;
  /** 0 to 1. */
  progress: number;
  /**
   * Used twice: as the visible text above the bar and as the bar's accessible name.
   */
  progressLabel: string;
  /**
   * Not derived from `progress`, so the caller must keep the two in step.
   */
  percentLabel?: string;
  overline?: string;
  /** Stands at the end of the overline's row. */
  trailing?: ReactNode;
};

/**
 * A trailing node without an overline still opens the upper row. The overline's text is then
 * empty, but its `flex: 1` takes up the free width and so keeps the node at the end.
 */
export function StageHeader({
  title,
  caption,
  progress,
  progressLabel,
  percentLabel,
  overline,
  trailing,
}: StageHeaderProps) {
  const { journey } = usePalette();
  const muted = { color: journey.muted };

  return (
    <View style={styles.header}>
      <View style={styles.heading}>
        {overline || trailing ? (
          <View style={styles.overlineRow}>
            <Text variant="micro" weight="bold" style={[styles.overline, muted]}>
              {overline}
            </Text>
            {trailing ? <View style={styles.trailing}>{trailing}</View> : null}
          </View>
        ) : null}
        <Text variant="h3" accessibilityRole="header" style={{ color: journey.ink }}>
          {title}
        </Text>
        {caption ? (
          <Text variant="caption" style={muted}>
            {caption}
          </Text>
        ) : null}
      </View>
      <View style={styles.labels}>
        <Text variant="caption" style={[styles.free, muted]}>
          {progressLabel}
        </Text>
        {percentLabel ? (
          <Text variant="caption" weight="bold" style={[styles.percent, { color: journey.ink }]}>
            {percentLabel}
          </Text>
        ) : null}
      </View>
      <ProgressBar value={progress} height={8} label={progressLabel} track={journey.line} />
    </View>
  );
}

/**
 * The cap on `trailing` leaves the overline at least part of the row, however wide the node is.
 * `free` does for the progress label what `overline` does above: it pushes the percentage to the
 * end.
 */
const styles = StyleSheet.create({
  header: { gap: 6 },
  heading: { gap: 1 },
  overlineRow: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  overline: { flex: 1, textTransform: 'uppercase', letterSpacing: 0.6 },
  trailing: { maxWidth: '45%' },
  labels: { flexDirection: 'row', alignItems: 'flex-end', gap: 8 },
  free: { flex: 1 },
  percent: { fontVariant: ['tabular-nums'] },
});
