/*
 * Shows where the learner stands in one skill: the band with its marks, a pill comparing it with
 * the goal, and a caption telling where the band comes from. Everything hangs on whether there is
 * a band to show; without one, the caption gives the number of samples so far and the digits and
 * range are left out.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { ExamSkill } from '@/services/constants';
import type { BandEstimate, ExamGoal } from '@/services/http/exam/exam.records';
import { Card, Icon, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { BandRange } from '../../kit/band/band-range';
import { floorStatus, shownBand } from '../../kit/band/band-scale';
import { FloorPill } from '../../kit/band/floor-pill';
import { useBandTexts } from '../../kit/band/use-band-texts';
import { SKILL_ICON, SKILL_NAME } from '../../kit/exam-labels';

type SkillBandProps = { skill: ExamSkill; estimate: BandEstimate; goal: ExamGoal | null };

export function SkillBand({ skill, estimate, goal }: SkillBandProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const { profile, context, mark } = useBandTexts();
  const { lo, hi, capped, floored, samples } = estimate;
  // Null when there is no band to show. The pill is rendered even then, and also without a goal,
  // so `floorStatus` has to take null for both.
  const band = shownBand(estimate, profile);
  // A declared band gets its own caption and no range, whatever `lo` and `hi` hold; the range
  // belongs to estimates.
  const isDeclared = estimate.source === 'declared';

  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <Icon name={SKILL_ICON[skill]} size={22} color={colors.inkSoft} />
        <Text weight="bold" style={styles.name}>
          {t(SKILL_NAME[skill])}
        </Text>
        <View>
          <FloorPill status={floorStatus(band, goal, capped, floored)} />
        </View>
        {band !== null && (
          <Text variant="h2" style={styles.digits}>
            {mark(band, capped, floored)}
          </Text>
        )}
      </View>
      <Text variant="caption" tone="muted">
        {band === null
          ? t('exam.skill.notYet', { count: samples })
          : t(isDeclared ? 'exam.band.declared' : 'exam.band.estimate', { context })}
      </Text>
      {band !== null && !isDeclared && <BandRange lo={lo} hi={hi} capped={capped} />}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: 6 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  name: { flexGrow: 1 },
  digits: { fontVariant: ['tabular-nums'] },
});
