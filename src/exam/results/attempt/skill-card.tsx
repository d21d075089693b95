/*
 * Shows the outcome of one skill: a headline figure, the details that exist for it and a pill for
 * how it stands against the goal's floor. The figure is the score where there is one and the band
 * otherwise. The pill goes by the band in both cases. Each detail has its own condition, so a
 * skill without an estimate still gets a card, with a dash.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { BandEstimate, ExamGoal } from '@/services/http/exam/exam.records';
import type { ExamSection } from '@/services/http/exam/exam-attempt.records';
import { Card, Icon, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { floorStatus } from '../../kit/band/band-scale';
import { FloorPill } from '../../kit/band/floor-pill';
import { useBandTexts } from '../../kit/band/use-band-texts';
import { SKILL_ICON, SKILL_NAME } from '../../kit/exam-labels';
import { useScoreText } from '../use-score-text';
import { PassMark } from './pass-mark';

/**
 * Together with GAP this is also the indent of the lower row, 22 + 12 = 34, which sets the details
 * under the skill's name. Change the sizes here and both rows stay in line.
 */
const ICON = 22;
const GAP = 12;

type SkillCardProps = {
  /** The attempt's first section of the skill. */
  section: ExamSection;
  /**
   * Undefined where the result has nothing on this skill.
   */
  estimate: BandEstimate | undefined;
  goal: ExamGoal | null;
};

export function SkillCard({ section, estimate, goal }: SkillCardProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const scale = useBandTexts();
  const scoreText = useScoreText();
  const { skill } = section;
  // The check is on section.skill and not on the skill taken out above, because that is what lets
  // TypeScript narrow the section to the kinds with a raw score.
  const marks = section.skill === 'listening' || section.skill === 'reading' ? section.score : null;
  // The default makes a missing band null as well, so one check covers both. The rest stay
  // undefined, which matters for cefr: undefined hides its line, while null says that no level was
  // reached.
  const { band = null, capped, floored, score, max, cefr } = estimate ?? {};

  // Seen only when there is no score. A score of 0 is still a score and is shown.
  const bandText = band === null ? t('exam.band.dash') : scale.mark(band, capped, floored);

  return (
    <Card padding={14} radius="xl" style={styles.card}>
      <View style={styles.head}>
        <Icon name={SKILL_ICON[skill]} size={ICON} color={colors.inkSoft} />
        <Text weight="semibold" style={styles.grow}>
          {t(SKILL_NAME[skill])}
        </Text>
        <Text variant="h3" style={styles.value}>
          {score === undefined ? bandText : scoreText(score, max)}
        </Text>
      </View>
      <View style={styles.below}>
        <View style={styles.details}>
          {marks && (
            <Text variant="caption" tone="muted">
              {t('exam.result.raw', { raw: marks.raw, total: marks.total })}
            </Text>
          )}
          {cefr !== undefined && (
            <Text variant="caption" tone={cefr ? 'primary' : 'muted'}>
              {cefr ? t('exam.result.cefr', { level: cefr }) : t('exam.result.cefrNone')}
            </Text>
          )}
          {scale.profile.overall.separate?.includes(skill) && (
            <Text variant="caption" tone="muted">
              {t('exam.result.score.separate')}
            </Text>
          )}
          {estimate && <PassMark estimate={estimate} />}
        </View>
        <FloorPill status={floorStatus(band, goal, capped, floored)} />
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: 2 },
  head: { flexDirection: 'row', alignItems: 'center', gap: GAP },
  grow: { flexGrow: 1 },
  value: { flexShrink: 1, fontVariant: ['tabular-nums'], textAlign: 'right' },
  // The pill goes below details that need the whole width.
  below: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: 6, marginStart: ICON + GAP },
  details: { flexGrow: 1, flexShrink: 1 },
});
