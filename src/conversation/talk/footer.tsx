/*
 * Chooses what stands below the scene: an ending with the way to the summary, or the voice dock
 * with notices above it. The choice follows the conversation's phase, and presses go to the handle
 * or to the caller's callbacks.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Button, TapShield, Text } from '@/ui';
import { useIsLowWindow } from '@/ui/layout/window-class';
import type { Partner } from '../dock/dock-lines';
import { TurnNotice } from '../dock/turn-notice';
import { VoiceDock } from '../dock/voice-dock';
import type { ConversationHandle } from '../turns/use-conversation';
import { offersSummary, SceneClosedNote } from './scene-closed';

type ConversationFooterProps = {
  conversation: ConversationHandle;
  partner: Partner;
  onSummary: () => void;
  onSettings: () => void;
};

export function ConversationFooter({ conversation, partner, onSummary, onSettings }: ConversationFooterProps) {
  const { t } = useTranslation();
  const { phase, audioProblem, failed, isUnderWay } = conversation;
  const isLow = useIsLowWindow();

  // A finished conversation takes no more turns, so this returns before the dock and offers the
  // summary alone. The polite live region has screen readers announce the end without interrupting
  // speech.
  if (phase === 'finished') {
    return (
      <TapShield style={styles.ending}>
        <Text variant="small" tone="onDarkSoft" aria-live="polite">
          {t('conversation.finished')}
        </Text>
        <Button label={t('conversation.seeSummary')} onPress={onSummary} />
      </TapShield>
    );
  }
  // The summary can be offered while the dock still accepts extra turns. Its button is disabled
  // while a turn is under way, because leaving then could lose speech that was heard but not yet
  // sent.
  return (
    <>
      <TurnNotice audioProblem={audioProblem} failed={failed} onRetry={conversation.retry} />
      {offersSummary(conversation) && (
        <View style={styles.ending}>
          {/* In a low window it scrolls with the transcript. */}
          {!isLow && <SceneClosedNote conversation={conversation} />}
          <Button size="sm" label={t('conversation.seeSummary')} disabled={isUnderWay} onPress={onSummary} />
        </View>
      )}
      <VoiceDock conversation={conversation} partner={partner} onSettings={onSettings} />
    </>
  );
}

const styles = StyleSheet.create({ ending: { gap: 10 } });
