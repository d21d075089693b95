/*
 * Draws the exam's scale as a bar with up to three marks on it and whole-number ticks beneath.
 * Places and ticks both come from the profile that `useBandTexts` gives, so they follow the same
 * scale. Each value may be null, and then its mark is left out.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { rulerPosition, rulerTicks } from './band-scale';
import { useBandTexts } from './use-band-texts';

type BandRulerProps = { band: number | null; target: number | null; floor: number | null };

/** The exam's scale, with where the learner stands, the target and the minimum for each skill. */
export function BandRuler({ band, target, floor }: BandRulerProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const texts = useBandTexts();
  // A share of the bar's width: on a scale from 2 to 9, a band of 5.5 gives '50%'. `start` follows
  // the reading direction, so the marks turn with a right-to-left layout.
  const at = (value: number) => ({ start: `${rulerPosition(value, texts.profile)}%` as const });
  // The same facts in words. A missing target or floor leaves `false` here, which is filtered out
  // before the parts are joined.
  const label = [
    band === null ? t('exam.band.notMeasured') : t('exam.ruler.now', { band: texts.band(band) }),
    target !== null && t('exam.ruler.target', { band: texts.band(target) }),
    floor !== null && t('exam.ruler.floor', { band: texts.band(floor) }),
  ];

  // Later children lie on top, so the learner's dot covers the target or floor where they meet.
  return (
    <View {...readAsOne(label.filter(Boolean).join('. '))} accessibilityRole="image" style={styles.ruler}>
      <View style={styles.bar}>
        <View style={[styles.track, { backgroundColor: colors.track }]} />
        {floor !== null && (
          // Dashes of their own: a phone draws no dashed border on one side alone.
          <View style={[styles.mark, styles.dashed, at(floor)]}>
            {[0, 1, 2].map((dash) => (
              <View key={dash} style={[styles.dash, { backgroundColor: colors.inkSoft }]} />
            ))}
          </View>
        )}
        {target !== null && <View style={[styles.mark, at(target), { backgroundColor: colors.ink }]} />}
        {band !== null && (
          <View style={[styles.dot, at(band), { backgroundColor: colors.primary, borderColor: colors.surface }]} />
        )}
      </View>
      <View style={styles.ticks}>
        {rulerTicks(texts.profile).map((tick) => (
          <Text key={tick} variant="micro" tone="muted">
            {tick}
          </Text>
        ))}
      </View>
    </View>
  );
}

/**
 * The dot is 14 wide, and its margin of -7 puts its centre on the band. Three dashes of 4 in a
 * height of 18 leave two gaps of 3.
 */
const styles = StyleSheet.create({
  ruler: { gap: 4 },
  bar: { height: 18, justifyContent: 'center' },
  track: { height: 4, borderRadius: 2 },
  mark: { position: 'absolute', top: 0, width: 2, height: 18 },
  dashed: { justifyContent: 'space-between' },
  dash: { height: 4 },
  dot: { position: 'absolute', top: 2, width: 14, height: 14, marginStart: -7, borderRadius: 7, borderWidth: 2 },
  ticks: { flexDirection: 'row', justifyContent: 'space-between' },
});
