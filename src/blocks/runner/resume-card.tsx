/*
 * Asks whether to go on with a half-done block or to start over, and hands either answer to its
 * callback; it keeps no state, so the card stays until the parent takes it away.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { Button, Card, Text } from '@/ui';

type ResumeCardProps = { title: string; onResume: () => void; onRestart: () => void };

export function ResumeCard({ title, onResume, onRestart }: ResumeCardProps) {
  const { t } = useTranslation();
  return (
    <Card style={styles.card}>
      <Text accessibilityRole="header" variant="h3">
        {t('blocks.resume.title')}
      </Text>
      <Text variant="bodyS" tone="soft">
        {t('blocks.resume.message', { title })}
      </Text>
      <Button label={t('blocks.resume.continue')} onPress={onResume} />
      <Button label={t('blocks.resume.restart')} variant="secondary" onPress={onRestart} />
    </Card>
  );
}

const styles = StyleSheet.create({ card: { gap: 12 } });
