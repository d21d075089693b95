/*
 * Shows the estimated exam score with its range, the target and the progress through the current
 * step. Everything comes from the stage detail, and a missing part changes the card: without a
 * score it offers the diagnostic, and without a target it offers to set a goal. Both offers can
 * stand at once, since each hangs on its own field.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { examHref } from '@/exam';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import type { StageDetail } from '@/services/http/path/path.records';
import type { ScaleScore } from '@/services/http/path/path-shared.records';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { PathButton, PathCard, PathPill, ProgressBar, Text } from '@/ui';
import { scoreText } from '../../parts/score-text';
import { stepProgress } from '../exam-stage-rules';

/**
 * The exam id is needed for the two links alone; the figures are all read from the detail.
 */
export function EstimateCard({ exam, detail }: { exam: string; detail: StageDetail }) {
  const { t, i18n } = useTranslation();
  const { score, targetScore, weeksLeft, diagnostic } = detail;
  // Parts that don't apply become false or undefined and are filtered out before the join. Weeks
  // are compared with null so that 0 weeks still gets its line.
  const notes = [
    score?.notReady && t('examStage.notReady'),
    t(score ? 'examStage.estimateNote' : 'examStage.scoreNoneHint'),
    weeksLeft !== null && t('examStage.weeksLine', { count: weeksLeft }),
  ];
  return (
    <PathCard style={styles.card}>
      <Text variant="overline" tone="muted">
        {t('examStage.scoreTitle')}
      </Text>
      <View style={styles.line}>
        {score ? <Estimate score={score} /> : <Text weight="bold">{t('examStage.scoreNone')}</Text>}
        {targetScore !== null && (
          <View>
            <PathPill icon="flag" label={t('examStage.target', { value: scoreText(targetScore, i18n.language) })} />
          </View>
        )}
      </View>
      {score && <ProgressBar value={stepProgress(detail)} label={t('examStage.scoreTitle')} />}
      <Text variant="caption" tone="muted">
        {notes.filter(Boolean).join(' ')}
      </Text>
      {!score && diagnostic && (
        <PathButton label={t('examStage.diagnosticGo')} onPress={() => router.navigate(examHref.level(exam))} />
      )}
      {targetScore === null && (
        <PathButton
          variant="secondary"
          label={t('examStage.setGoal')}
          onPress={() => router.navigate(PATH_ROUTES.goalFor(exam))}
        />
      )}
    </PathCard>
  );
}

/**
 * Reads value and range out as one sentence, since the separate texts would make little sense to a
 * screen reader.
 */
function Estimate({ score }: { score: ScaleScore }) {
  const { t, i18n } = useTranslation();
  const value = scoreText(score.value, i18n.language);
  // The names lo and hi are the placeholders of both translations, the spoken and the visible one,
  // so they must change together.
  const range = { lo: scoreText(score.lo, i18n.language), hi: scoreText(score.hi, i18n.language) };
  return (
    <View {...readAsOne(t('examStage.scoreA11y', { value, ...range }))} style={styles.estimate}>
      <Text variant="hero" style={styles.digits}>
        {value}
      </Text>
      <Text variant="small" tone="muted">
        {t('examStage.scoreRange', range)}
      </Text>
    </View>
  );
}

/**
 * Digits of equal width keep the number from shifting when the score changes.
 */
const styles = StyleSheet.create({
  card: { gap: 10 },
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 10,
    rowGap: 4,
  },
  estimate: { flexDirection: 'row', alignItems: 'baseline', gap: 8 },
  digits: { fontVariant: ['tabular-nums'] },
});
