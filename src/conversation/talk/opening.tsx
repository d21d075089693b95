/*
 * Fills the place of a conversation that hasn't begun: with the summary of the scene above
 * placeholder shapes while it loads, or with a warning when the start has failed. The two
 * components share no state, so the caller decides which of them is due.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { hasCode, isWorthKeeping } from '@/services/errors';
import { failureText } from '@/services/failure-text';
import { Bone, LiveView, RetryWarning, Text } from '@/ui';
import { radii } from '@/ui/theme';
import { scenarioSummary } from '../names';

/** Tells what the scene is about while the gateway sets it up. */
export function Opening({ scenarioId }: { scenarioId: string }) {
  const { t } = useTranslation();
  // Serves twice: as the label of the whole view, and as the visible text where the scenario has
  // no summary.
  const loading = t('conversation.loading');
  return (
    <LiveView accessible role="status" accessibilityLabel={loading} style={styles.opening}>
      <Text variant="bodyS" tone="onDarkMuted">
        {scenarioSummary(t, scenarioId) || loading}
      </Text>
      <Bone dark width="78%" height={64} radius={radii['2xl']} />
      <View style={styles.answer}>
        <Bone dark width="55%" height={44} radius={radii['2xl']} />
      </View>
    </LiveView>
  );
}

const START_TEXTS = { feature_disabled: 'conversation.paused', not_found: 'conversation.notFound' } as const;

export function StartFailed({ error, onRetry }: { error: unknown; onRetry: () => void }) {
  const { t } = useTranslation();
  const message = t(failureText(error, 'loading', START_TEXTS));
  // Trying again is offered only for an error that passes `isWorthKeeping`, and not for a locked
  // floor. Otherwise `onRetry` is handed on as undefined.
  const mayHelp = isWorthKeeping(error) && !hasCode(error, 'floor_locked');
  return <RetryWarning variant="onDark" message={message} onRetry={mayHelp ? onRetry : undefined} />;
}

const styles = StyleSheet.create({
  opening: { gap: 14, paddingTop: 12 },
  answer: { alignItems: 'flex-end' },
});
