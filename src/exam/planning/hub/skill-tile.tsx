/*
 * Draws one skill as a pressable tile with either a measured band or a count of answers and a
 * progress bar. One value, mark, makes that choice: it holds a text for a measured band and null
 * otherwise. The spoken label uses the same value, so what is read aloud agrees with what is seen.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import type { ExamSkill } from '@/services/constants';
import type { BandEstimate } from '@/services/http/exam/exam.records';
import { Icon, ProgressBar, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { BAND_MIN_SAMPLES } from '../../kit/band/band-scale';
import { useBandTexts } from '../../kit/band/use-band-texts';
import { SKILL_ICON, SKILL_NAME } from '../../kit/exam-labels';

type SkillTileProps = { skill: ExamSkill; estimate: BandEstimate; onPress: () => void };

/** A skill's measured band, or how many answers it still takes to measure one. */
export function SkillTile({ skill, estimate: { band, source, samples, capped, floored }, onPress }: SkillTileProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const texts = useBandTexts();
  const name = t(SKILL_NAME[skill]);
  // A band alone is not enough: band 6 with source 'declared' gives null, and the tile goes on
  // counting. Comparing with null keeps 0 as a band that can be shown.
  const mark = source === 'measured' && band !== null ? texts.mark(band, capped, floored) : null;
  // There can be more samples than the minimum while no band is measured, so the count is held at
  // the total: with a minimum of 20, 25 samples read as 20 of 20.
  const counted = t('exam.hub.samples', { done: Math.min(samples, BAND_MIN_SAMPLES), total: BAND_MIN_SAMPLES });

  // The label already contains the count, so the progress block is hidden from screen readers to
  // keep it from being read twice.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${name}. ${mark ?? counted}`}
      onPress={() => onPress()}
      style={({ pressed }) => [
        styles.tile,
        { backgroundColor: colors.surface, borderColor: colors.line, opacity: pressed ? 0.85 : 1 },
      ]}
    >
      <View style={styles.head}>
        <Icon name={SKILL_ICON[skill]} size={18} color={colors.inkSoft} />
        <Text variant="small" weight="semibold" style={styles.name}>
          {name}
        </Text>
        {mark !== null && (
          <Text weight="bold" style={styles.digits}>
            {mark}
          </Text>
        )}
      </View>
      {mark === null && (
        <View aria-hidden style={styles.progress}>
          <Text variant="caption" tone="muted">
            {counted}
          </Text>
          <ProgressBar value={samples / BAND_MIN_SAMPLES} />
        </View>
      )}
    </Pressable>
  );
}

/**
 * Two tiles of 47% and the gap fit in a row and a third wraps. A tile left alone in the last row
 * grows to the full width.
 */
const styles = StyleSheet.create({
  tile: { flexGrow: 1, flexBasis: '47%', gap: 6, padding: 12, borderWidth: 1, borderRadius: radii.lg },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6, minHeight: 24 },
  name: { flexGrow: 1 },
  digits: { fontVariant: ['tabular-nums'] },
  progress: { gap: 6 },
});
