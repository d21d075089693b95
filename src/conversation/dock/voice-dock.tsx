/*
 * Puts together the controls for speaking: the language switch, when there is a first language to
 * rescue from, and below it either the hands-free panel or the hold bar, as autoMode decides. All
 * of them work on the same conversation handle, so state comes down from it and presses go
 * straight back to it.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { targetName } from '@/core/i18n/lookup';
import { TapShield } from '@/ui';
import { HoldBar } from '@/voice/listening/speak-bar';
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
  // These are the two conditions under which HandsFreePanel puts buttons above its microphone.
  // When the result flips, the key changes and React mounts a fresh TapShield, since the switch
  // has just moved.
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
  // The spread brings in busy, idle and sub. The spoken label is set apart from them: in a rescue
  // it asks for the sentence to be repeated, otherwise it explains holding.
  return (
    <HoldBar
      surface="dark"
      {...holdLines(t, conversation, partner)}
      take={conversation}
      accessibilityLabel={
        conversation.phase === 'rescue'
          ? t('conversation.holdRepeat', { target: targetName(t) })
          : t('conversation.hold')
      }
      onPressIn={conversation.press}
    />
  );
}

const styles = StyleSheet.create({ dock: { gap: 10 } });
