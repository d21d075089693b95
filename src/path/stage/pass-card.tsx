/*
 * Shows how many skills of a stage are solid, what the pass rule still asks for, and a button to
 * the pass screen. The button stays whatever the tally says, so the learner can open that screen
 * before the rule is met.
 */
import { router } from 'expo-router';
import type { TFunction } from 'i18next';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { needToPass } from '@/core/pass-rule';
import type { StageDetail } from '@/services/http/path/path.records';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { PathButton, PathCard, ProgressBar, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { stageRatio } from '../map/path-model';

/**
 * Picks one of three sentences. The empty stage must come first: with no skills nothing is left to
 * do, and the text would claim that the rule is met.
 */
function ruleText(t: TFunction, detail: StageDetail): string {
  if (detail.total === 0) return t('examStage.noSkills');
  const { need, left } = needToPass(detail);
  if (left === 0) return t('examStage.passMet');
  // With 20 skills, a ratio of 0.7 and 11 solid, this tells 70%, 14 needed and 3 to go.
  return t('examStage.passNeed', { percent: Math.round(detail.passRatio * 100), need, count: left });
}

export function PassCard({ detail }: { detail: StageDetail }) {
  const { t } = useTranslation();
  const { skills } = usePalette();
  const { solid, total, weeksLeft } = detail;
  const rule = [ruleText(t, detail)];
  // Null means that there is no estimate, while 0 weeks is still told.
  if (weeksLeft !== null) rule.push(t('path.weeksLeft', { count: weeksLeft }));
  return (
    <PathCard style={styles.card}>
      <View style={styles.tally}>
        <Text variant="bodyS" weight="bold" style={styles.title}>
          {t('examStage.solidTitle')}
        </Text>
        <Text variant="bodyS" weight="bold">
          {t('examStage.solidCount', { solid, total })}
        </Text>
      </View>
      <ProgressBar value={stageRatio(detail)} color={skills.solid.fg} label={t('examStage.solidTitle')} />
      <Text variant="caption" tone="muted">
        {rule.join(t('path.sep'))}
      </Text>
      <PathButton
        variant="secondary"
        label={t('examStage.passButton')}
        onPress={() => router.navigate(PATH_ROUTES.stagePass(detail.stage.id))}
      />
    </PathCard>
  );
}

const styles = StyleSheet.create({ card: { gap: 10 }, tally: { flexDirection: 'row', gap: 8 }, title: { flex: 1 } });
