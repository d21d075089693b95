/*
 * Shows the right sentence in a card, with the reason beneath it when there is one.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { getTarget } from '@/core/target';
import { Card, InView, Text } from '@/ui';

export function CorrectSentence({ sentence, why }: { sentence: string; why?: string | null }) {
  const { t } = useTranslation();
  // The card appears after the learner has acted, so the live region lets a screen reader announce
  // it without interrupting. An empty reason is treated like a missing one.
  return (
    <InView>
      <Card aria-live="polite" style={styles.card}>
        <Text variant="overline" tone="muted">
          {t('review.fix.correct')}
        </Text>
        <Text variant="lead" language={getTarget()}>
          {sentence}
        </Text>
        {why ? (
          <Text variant="small" tone="soft">
            {why}
          </Text>
        ) : null}
      </Card>
    </InView>
  );
}

const styles = StyleSheet.create({ card: { gap: 6 } });
