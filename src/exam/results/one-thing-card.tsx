/*
 * Shows a single piece of advice under a fixed heading, or nothing at all.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { Card, Text } from '@/ui';

export function OneThingCard({ advice }: { advice: string | null }) {
  const { t } = useTranslation();
  // An empty text counts as no advice too, which avoids a heading with nothing below it.
  if (!advice) return null;
  return (
    <Card tone="primarySoft" style={styles.card}>
      <Text variant="bodyS" weight="bold" tone="primary" accessibilityRole="header">
        {t('exam.review.oneThing')}
      </Text>
      <Text variant="bodyS">{advice}</Text>
    </Card>
  );
}

const styles = StyleSheet.create({ card: { gap: 4 } });
