import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Bone, LiveView, RetryWarning, Text } from '@/ui';
import { radii } from '@/ui/theme';
import { scenarioSummary } from '../names';
import type { ConversationHandle } from '../turns/use-conversation';

/** Tells what the scene is about while the gateway sets it up. */
export function Opening({ scenarioId }: { scenarioId: string }) {
  const { t } = useTranslation();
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

const START_ERRORS = {
  disabled: 'conversation.paused',
  locked: 'conversation.floorLocked',
  missing: 'conversation.notFound',
  other: 'common.loadFailed',
} as const;

export function StartFailed({ reason, onRetry }: { reason: ConversationHandle['startError']; onRetry: () => void }) {
  const { t } = useTranslation();
  const mayHelp = reason === 'disabled' || reason === 'other';
  return <RetryWarning variant="onDark" message={t(START_ERRORS[reason])} onRetry={mayHelp ? onRetry : undefined} />;
}

const styles = StyleSheet.create({
  opening: { gap: 14, paddingTop: 12 },
  answer: { alignItems: 'flex-end' },
});
