/*
 * Offers a test at another level, with a button that leads to the rules of that test. A direction
 * other than 'up' is worded as a step down.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import type { AttemptResult } from '@/services/http/exam/exam-attempt.records';
import { Button, Card, Text } from '@/ui';
import { examHref } from '../../exam-href';
import { useBandTexts } from '../../kit/band/use-band-texts';

/**
 * The result may have no such offer; the caller checks for that, so the card needs no empty state.
 */
type NextLevelCardProps = { exam: string; level: NonNullable<AttemptResult['nextLevel']> };

export function NextLevelCard({ exam, level }: NextLevelCardProps) {
  const { t } = useTranslation();
  // Worded once, because the body and the button both name the level.
  const band = useBandTexts().band(level.band);
  return (
    <Card tone="primarySoft" style={styles.card}>
      <Text weight="bold">{t(level.direction === 'up' ? 'exam.result.levelUp' : 'exam.result.levelDown')}</Text>
      <Text variant="small" tone="soft">
        {t('exam.result.levelBody', { band, count: level.minutes })}
      </Text>
      <Button
        label={t('exam.result.levelGo', { band })}
        size="sm"
        // With its minutes the test would be presented as a mock.
        onPress={() => router.navigate(examHref.pretest(exam, level.itemId, level.title, null))}
      />
    </Card>
  );
}

const styles = StyleSheet.create({ card: { gap: 8 } });
