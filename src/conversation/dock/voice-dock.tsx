import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { targetName } from '@/core/i18n/lookup';
import { RecordButton, TapShield } from '@/ui';
import { MIC_SIZE, VoiceShell, VoiceWave } from '@/voice/listening/voice-bar';
import type { ConversationHandle } from '../turns/use-conversation';
import { holdLines, type Partner } from './dock-lines';
import { HandsFreePanel } from './hands-free-panel';
import { SpokenSwitch } from './spoken-switch';

type VoiceDockProps = {
  conversation: ConversationHandle;
  partner: Partner;
  /** A long press on the hands-free panel. */
  onSettings?: () => void;
};

/** The learner's voice control in a conversation; it needs a dark ground. */
export function VoiceDock({ conversation, partner, onSettings }: VoiceDockProps) {
  const { rescueL1, phase, listen } = conversation;
  const hasButtonsBelow = conversation.suggestButton || listen.state === 'ending';
  return (
    <View style={styles.dock}>
      {rescueL1 && phase !== 'rescue' ? (
        // It slides into the place of the buttons below it when one of them is pressed.
        <TapShield key={hasButtonsBelow ? 'above buttons' : 'alone'}>
          <SpokenSwitch
            value={conversation.spokenAs}
            l1={rescueL1}
            disabled={phase === 'sending' || listen.isHandingOver || conversation.recording}
            onChange={conversation.setSpokenAs}
          />
        </TapShield>
      ) : null}
      {conversation.autoMode ? (
        <HandsFreePanel conversation={conversation} partner={partner} onSettings={onSettings} />
      ) : (
        <HoldPanel conversation={conversation} partner={partner} />
      )}
    </View>
  );
}

function HoldPanel({ conversation, partner }: VoiceDockProps) {
  const { t } = useTranslation();
  const { phase, recording, levels } = conversation;
  return (
    <VoiceShell
      surface="dark"
      {...holdLines(t, conversation, partner)}
      wave={recording && <VoiceWave levels={levels} surface="dark" />}
    >
      <RecordButton
        size={MIC_SIZE}
        halo={6}
        recording={recording}
        preparing={conversation.preparing}
        disabled={phase === 'sending'}
        accessibilityLabel={
          phase === 'rescue' ? t('conversation.holdRepeat', { target: targetName(t) }) : t('conversation.hold')
        }
        onPressIn={conversation.pressIn}
        onPressOut={conversation.pressOut}
      />
    </VoiceShell>
  );
}

const styles = StyleSheet.create({ dock: { gap: 10 } });
