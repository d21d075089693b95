/*
 * Shows one logged exam result, with its date, its overall band and a line for each skill, and
 * lets the learner remove it. The remove button opens a confirmation, which is given onRemove to
 * run on consent. The card deletes nothing itself: its parent does that and sets hasFailed on the
 * score that could not be removed, which adds an error note at the bottom.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatDate } from '@/core/formatters';
import { confirmAction } from '@/platform/dialogs';
import type { RealScore, RealScoreList } from '@/services/http/exam/exam-planning.records';
import { Button, Card, Text } from '@/ui';
import { ErrorNote } from '../../kit/error-note';
import { SKILL_NAME } from '../../kit/exam-labels';
import { useScoreTexts } from './use-score-texts';

type ScoreCardProps = { score: RealScore; list: RealScoreList; hasFailed: boolean; onRemove: () => void };

export function RealScoreCard({ score, list, hasFailed, onRemove }: ScoreCardProps) {
  const { t, i18n } = useTranslation();
  const { context, value, variant } = useScoreTexts();
  const date = formatDate(score.takenOn, i18n.language);
  // A result without an overall band gets a sentence of its own. The check is for null, so 0 would
  // still be shown as a band.
  const overall =
    score.overall === null
      ? t('exam.realScore.noOverall', { context })
      : t('exam.realScore.overallLine', { band: value(score.overall) });
  // The message names the date so that the learner can tell which result is about to go.
  const askToRemove = () =>
    confirmAction({
      title: t('exam.realScore.removeTitle'),
      message: t('exam.realScore.removeBody', { date, context }),
      cancel: t('exam.realScore.cancel'),
      confirm: t('exam.realScore.remove'),
      destructive: true,
      onConfirm: onRemove,
    });

  // The variant is named only when the exam has more than one, since otherwise it would tell the
  // cards apart in no way. The skills come from the list and not from the score, so the cards
  // share the same lines in the same order, and a skill without a band is passed on as null. The
  // remove buttons share one label, so the date serves as the hint that distinguishes them.
  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <View style={styles.texts}>
          <Text weight="bold">{date}</Text>
          <Text variant="small" tone="soft">
            {list.variants.length > 1 ? `${variant(score.variant)} · ${overall}` : overall}
          </Text>
        </View>
        <Button
          label={t('exam.realScore.remove')}
          accessibilityHint={date}
          variant="text"
          size="sm"
          fullWidth={false}
          onPress={askToRemove}
        />
      </View>
      <View style={styles.skills}>
        {list.skills.map((skill) => (
          <Text key={skill} variant="small" tone="soft" style={styles.digits}>
            {t('exam.realScore.skillLine', { skill: t(SKILL_NAME[skill]), band: value(score.bands[skill] ?? null) })}
          </Text>
        ))}
      </View>
      {hasFailed && <ErrorNote error="exam.realScore.error.other" />}
    </Card>
  );
}

/**
 * Digits of equal width keep the band figures from shifting between lines, and the flexible texts
 * leave the button at the end of the head.
 */
const styles = StyleSheet.create({
  card: { gap: 8 },
  head: { flexDirection: 'row', gap: 8 },
  texts: { flex: 1 },
  skills: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16, rowGap: 2 },
  digits: { fontVariant: ['tabular-nums'] },
});
