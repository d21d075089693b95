/*
 * Draws the hands-free voice control as one large button whose words and face come from
 * handsFreeLines. A tap always goes to tapMic, and a long press opens the settings unless the
 * learner is being heard. Above the button stand up to two pairs of choices: one when the
 * conversation suggests the button mode, one while a turn is about to end. The panel holds no
 * state of its own; it redraws from the conversation handle.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Banner, Button } from '@/ui';
import { spoken } from '@/ui/spoken';
import { paletteOf, radii, usePalette } from '@/ui/theme';
import { VoiceDisc, VoicePulse, VoiceShell, VoiceWave } from '@/voice/listening/voice-bar';
import { ON_DARK } from '../on-dark';
import type { ConversationHandle } from '../turns/use-conversation';
import { type HandsFreeFace, handsFreeLines, type Partner } from './dock-lines';

type HandsFreePanelProps = { conversation: ConversationHandle; partner: Partner; onSettings?: () => void };

export function HandsFreePanel({ conversation, partner, onSettings }: HandsFreePanelProps) {
  const { t } = useTranslation();
  const { listen } = conversation;
  const { face, label, sub } = handsFreeLines(t, conversation, partner);
  // While the turn is ending, the learner can go on or send at once, and a bar along the lower
  // edge shows the progress: an endProgress of 0.5 makes it 50% wide.
  const isEnding = listen.state === 'ending';
  // The wave belongs to the faces with an open ear; 'sent', 'off' and 'getReady' go without it.
  const hasWave = face === 'hearing' || face === 'waiting';

  return (
    <>
      {conversation.suggestButton && (
        <>
          <Banner
            variant="warn"
            title={t('conversation.voice.noisyTitle')}
            message={t('conversation.voice.noisyBody')}
          />
          <TwoWays
            first={{ label: t('conversation.voice.useButton'), onPress: conversation.chooseButton }}
            second={{ label: t('conversation.voice.keepAuto'), onPress: conversation.keepAuto }}
          />
        </>
      )}
      {isEnding && (
        <TwoWays
          first={{ label: t('conversation.voice.notDone'), onPress: conversation.keepGoing }}
          second={{ label: t('conversation.voice.sendNow'), onPress: conversation.sendNow }}
        />
      )}
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={spoken(label, sub)}
        disabled={conversation.phase === 'sending'}
        onPress={conversation.tapMic}
        // A learner who is being heard would lose their sentence, and hasn't tapped either.
        onLongPress={conversation.isHeard ? () => {} : onSettings}
        style={styles.panel}
      >
        <VoiceShell
          surface="dark"
          label={label}
          sub={sub}
          wave={hasWave && <VoiceWave levels={listen.levels} surface="dark" heard={face === 'hearing'} />}
        >
          <Face face={face} />
        </VoiceShell>
        {isEnding && <View style={[styles.progress, { width: `${Math.round(100 * listen.endProgress)}%` }]} />}
      </Pressable>
    </>
  );
}

type Way = { label: string; onPress: () => void };

function TwoWays({ first, second }: { first: Way; second: Way }) {
  // The light button is dark in the dark scheme, and would look like its neighbour.
  const isDark = usePalette().name === 'dark';
  // The first way gets the stronger button, so the order in which a caller passes the two decides
  // which one stands out.
  return (
    <View style={styles.ways}>
      <Button size="xs" variant={isDark ? 'primary' : 'light'} style={styles.way} {...first} />
      <Button size="xs" variant="onDark" style={styles.way} {...second} />
    </View>
  );
}

function Face({ face }: { face: HandsFreeFace }) {
  const { colors } = usePalette();
  // The panel is dark in either colour scheme, so the 'sent' disc takes its colours from the dark
  // palette instead of the current one.
  const night = paletteOf('dark').colors;
  // There is no default case: a face added to HandsFreeFace needs its own disc here.
  switch (face) {
    case 'sent':
      return <VoiceDisc icon="check" bg={night.okBg} fg={night.ok} />;
    case 'hearing':
      return <VoiceDisc icon="send" bg={colors.record} />;
    case 'waiting':
      // Only this face pulses, which tells it from 'getReady' with the same microphone icon.
      return (
        <VoicePulse>
          <VoiceDisc icon="mic" bg={colors.primary} />
        </VoicePulse>
      );
    case 'off':
      return <VoiceDisc icon="micOff" bg={ON_DARK.fill} fg={ON_DARK.muted} />;
    case 'getReady':
      return <VoiceDisc icon="mic" bg={ON_DARK.fill} fg={ON_DARK.muted} />;
  }
}

/**
 * The progress bar is laid over the bottom of the panel without taking up room, and overflow
 * 'hidden' clips it to the rounded corners.
 */
const styles = StyleSheet.create({
  panel: { borderRadius: radii['3xl'], overflow: 'hidden', userSelect: 'none' },
  progress: { position: 'absolute', start: 0, bottom: 0, height: 3, backgroundColor: ON_DARK.accent },
  ways: { flexDirection: 'row', gap: 8 },
  way: { flexGrow: 1, flexShrink: 1 },
});
