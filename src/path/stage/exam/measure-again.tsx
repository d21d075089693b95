/*
 * Offers the ways to measure the exam level again, as tiles for the diagnostic and for a mock
 * test. Each tile appears only if the stage detail has its data, and the heading stays even when
 * both are absent.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { examHref } from '@/exam';
import type { StageDetail } from '@/services/http/path/path.records';
import { LinkCard } from '../../parts/link-card';
import { scoreText } from '../../parts/score-text';
import { Section } from '../../parts/section';

export function MeasureAgain({ exam, detail: { diagnostic, mocks } }: { exam: string; detail: StageDetail }) {
  const { t, i18n } = useTranslation();
  // Only the first mock gets a tile. An empty list gives undefined, and the tile is left out.
  const [mock] = mocks;
  // A null last score means that no result is there, so the tile tells the length instead. The
  // check is against null because a score of 0 is still a result.
  return (
    <View style={styles.group}>
      <Section title={t('examStage.remeasure')} />
      <View style={styles.tiles}>
        {diagnostic && (
          <LinkCard
            shape="tile"
            icon="graduation"
            title={t('examStage.diagnostic')}
            sub={t(diagnostic.done ? 'examStage.diagnosticDone' : 'examStage.diagnosticSub')}
            onPress={() => router.navigate(examHref.level(exam))}
          />
        )}
        {mock && (
          <LinkCard
            shape="tile"
            icon="clock"
            title={t('examStage.mock')}
            sub={
              mock.lastScore === null
                ? t('examStage.mockSub', { minutes: t('units.minutes', { count: mock.minutes }) })
                : t('examStage.mockLast', { score: scoreText(mock.lastScore, i18n.language) })
            }
            onPress={() => router.navigate(examHref.pretest(exam, mock.itemId, mock.title, mock.minutes))}
          />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({ group: { gap: 8 }, tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 } });
