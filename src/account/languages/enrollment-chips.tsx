/*
 * Sums up an enrolment in short translated texts and draws them as a wrapping row of chips. The
 * texts are built apart from the component, so that an accessibility hint can use the same words.
 */
import type { TFunction } from 'i18next';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { Enrollment } from '@/services/http/account/enrollment.records';
import { Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';

/** Where the learner stands in one language, in a few words. */
export function enrollmentChips(t: TFunction, enrollment: Enrollment): string[] {
  const { track, placementAt, vocabSizeEst } = enrollment;
  const level = (skill: 'listening' | 'speaking') =>
    t('me.levelChip', { skill: t(`onboarding.result.${skill}`), level: enrollment[skill] });
  // The order is fixed: track, levels, vocabulary. Without a placementAt, one "not measured" text
  // replaces both levels, even if the record holds some. Vocabulary is compared with null, so an
  // estimate of 0 still gets a chip.
  return [
    ...(track ? [t(`selfLevel.track.${track}`)] : []),
    ...(placementAt ? [level('listening'), level('speaking')] : [t('targetPick.manage.notMeasured')]),
    ...(vocabSizeEst === null ? [] : [t('targetPick.manage.vocab', { count: vocabSizeEst })]),
  ];
}

/**
 * Each text is also its chip's key, so the texts of one enrolment have to differ.
 */
export function EnrollmentChips({ enrollment, outlined = false }: { enrollment: Enrollment; outlined?: boolean }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const look = outlined
    ? { backgroundColor: colors.surface, borderColor: colors.line, borderWidth: 1 }
    : { backgroundColor: colors.chip };
  return (
    <View style={styles.row}>
      {enrollmentChips(t, enrollment).map((text) => (
        <View key={text} style={[styles.chip, look]}>
          <Text variant="micro" weight="semibold">
            {text}
          </Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  chip: { paddingHorizontal: 10, paddingVertical: 3, borderRadius: radii.pill },
});
