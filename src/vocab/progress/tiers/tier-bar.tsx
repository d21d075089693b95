/*
 * Draws a tier's progress as a two-part bar, and a legend for its colours. The bar lays the
 * learned and reviewing shares side by side on a track, and what stays uncovered stands for new
 * words. Bar and legend take their colours from the same palette entries.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { Text } from '@/ui';
import { type PaletteColors, radii, usePalette } from '@/ui/theme';

/**
 * These colours have to match those in `TierBar`, which names them separately. New words have the
 * track's colour, as the bar draws no segment for them.
 */
const legendOf = (colors: PaletteColors) =>
  [
    { key: 'learned', color: colors.okBar },
    { key: 'reviewing', color: colors.primaryBar },
    { key: 'new', color: colors.track },
  ] as const;

export function TierBar({ learned, reviewing, total }: { learned: number; reviewing: number; total: number }) {
  const { colors } = usePalette();
  // With 30 learned and 20 reviewing of 200, the segments take 15% and 10%, and 75% of the track
  // stays bare. A total of 0 divides by 1 instead. The cap holds for each share alone; if both
  // together pass 100%, the track's `overflow` cuts off the rest.
  const share = (count: number) => `${Math.min(100, (count / Math.max(1, total)) * 100)}%` as const;
  return (
    <View style={[styles.track, { backgroundColor: colors.track }]}>
      <View style={{ width: share(learned), backgroundColor: colors.okBar }} />
      <View style={{ width: share(reviewing), backgroundColor: colors.primaryBar }} />
    </View>
  );
}

/** What the colours of the bars mean. */
export function TierLegend() {
  const { t } = useTranslation();
  const entries = legendOf(usePalette().colors).map(({ key, color }) => ({
    color,
    text: t(`vocabProgress.legend.${key}`),
  }));
  // The texts are joined into one string for `readAsOne`, in the order in which they are shown.
  return (
    <View {...readAsOne(entries.map(({ text }) => text).join(', '))} style={styles.legend}>
      {entries.map(({ text, color }) => (
        <View key={text} style={styles.entry}>
          <View style={[styles.dot, { backgroundColor: color }]} />
          <Text variant="caption" tone="muted">
            {text}
          </Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  track: { flexDirection: 'row', height: 8, borderRadius: radii.pill, overflow: 'hidden' },
  legend: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16, rowGap: 4 },
  entry: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  dot: { width: 10, height: 10, borderRadius: 5 },
});
