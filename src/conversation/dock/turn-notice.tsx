import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { canOpenAppSettings, openAppSettings } from '@/platform/links';
import { Banner, Button, RetryWarning } from '@/ui';
import { raiseTapShields } from '@/ui/tap-shield';
import type { ConversationHandle } from '../turns/use-conversation';

type TurnNoticeProps = Pick<ConversationHandle, 'audioProblem' | 'failed'> & { onRetry: () => void };

/** Why the last turn came to nothing, and the way on. Draws nothing while all is well. */
export function TurnNotice({ audioProblem, failed, onRetry }: TurnNoticeProps) {
  const { t } = useTranslation();
  if (audioProblem === 'permission') {
    return (
      <View style={styles.notice}>
        <Banner variant="warn" title={t('onboarding.mic.deniedTitle')} message={t('onboarding.mic.deniedMessage')} />
        {canOpenAppSettings && (
          <Button
            size="xs"
            variant="onDark"
            label={t('onboarding.mic.openSettings')}
            onPress={() => void openAppSettings()}
          />
        )}
      </View>
    );
  }
  if (audioProblem !== null) {
    return <Banner variant="warn" message={t(audioProblem === 'quality' ? 'errors.audio_quality' : 'lab.failed')} />;
  }
  if (!failed) return null;
  const retry = () => {
    // The notice goes, and what slides under the finger would stop the reply.
    raiseTapShields();
    onRetry();
  };
  return (
    <RetryWarning
      size="xs"
      variant="onDark"
      message={t('conversation.failed')}
      retryLabel={t('conversation.retry')}
      onRetry={retry}
    />
  );
}

const styles = StyleSheet.create({ notice: { gap: 8 } });
