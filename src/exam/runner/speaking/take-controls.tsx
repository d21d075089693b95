/*
 * Turns the phase of the speaking flow into what the learner can press, and sends each press back
 * to that flow. `TakeControls` puts errors above the controls, and `PhaseControls` picks one set
 * by phase. No phase is stored here: a press changes the flow, and its new state comes back
 * through the props.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Button, RecordButton, TapShield, Text } from '@/ui';
import { ErrorNote } from '../../kit/error-note';
import { ClockPill } from '../clocks/clock-pill';
import { SendError } from '../section-parts';
import type { FlowState, SpeakingFlow } from './speaking-flow';
import { canKeepTalking, pendingChoice, type SpeakingSlot, takeLimit } from './speaking-rules';

type ControlsProps = { flow: SpeakingFlow; state: FlowState; slot: SpeakingSlot; seconds: number | null };

/** What the learner can do now. It stays below the page, however long the conversation above has grown. */
export function TakeControls(props: ControlsProps) {
  const { error, phase, section, isDeviceFull } = props.state;
  // `ready` and `recording` share a key so that the record button stays mounted when a press
  // starts a take. A new key there would replace the button under the finger, and its release
  // would go unheard. A change to another phase mounts a new shield.
  return (
    <>
      {error && <SendError error={error} section={section} isDeviceFull={isDeviceFull} />}
      {phase === 'uploadFailed' && isDeviceFull && <ErrorNote error="exam.attempt.deviceFull" />}
      <TapShield key={phase === 'recording' ? 'ready' : phase} style={styles.controls}>
        <PhaseControls {...props} />
      </TapShield>
    </>
  );
}

function PhaseControls({ flow, state, slot: { question, partIndex }, seconds }: ControlsProps) {
  const { t } = useTranslation();
  switch (state.phase) {
    // No button here: the hook calls `examinerDone` when the examiner has asked the question.
    case 'examiner':
      return <Status text={t('exam.speaking.listening')} />;
    case 'prep':
      return <Button label={t('exam.speaking.startTalking')} onPress={flow.prepDone} />;
    case 'ready':
    case 'recording':
      return (
        <Microphone
          flow={flow}
          isRecording={state.phase === 'recording'}
          seconds={seconds}
          limit={takeLimit(question, state.talked)}
        />
      );
    // If the part isn't found, the plain uploading text is used.
    case 'uploading': {
      const isFollowUp = state.section.parts[partIndex]?.mode === 'follow_up';
      return <Status text={t(isFollowUp ? 'exam.speaking.uploadingFollowUp' : 'exam.speaking.uploading')} />;
    }
    case 'answered': {
      const later = state.slots.slice(state.index + 1);
      // Decides the label only, as both call `flow.next`. If two slots follow and one has no
      // transcript, it reads as next. With no slots left `every` is true, yet a pending choice
      // still prevents the finishing label.
      const isLast = later.every((slot) => slot.question.transcript) && !pendingChoice(state.section);
      return (
        <>
          {canKeepTalking(question, state.talked) && (
            <Button
              label={t('exam.speaking.keepTalking')}
              icon="mic"
              variant="onDark"
              size="sm"
              onPress={flow.startTake}
            />
          )}
          <Button label={t(isLast ? 'exam.speaking.finish' : 'exam.speaking.next')} onPress={flow.next} />
        </>
      );
    }
    // `ExamRoom` keeps these controls even when the section's time is up, so a take already made
    // can still be sent.
    case 'uploadFailed':
      return (
        <>
          {/* It may be this very take that the gateway can't deal with. */}
          {state.error === 'exam.errors.generic' && (
            <Button label={t('exam.speaking.record')} icon="mic" variant="onDark" size="sm" onPress={flow.giveUpTake} />
          )}
          <Button label={t('common.retry')} onPress={flow.retry} />
        </>
      );
    case 'finished':
      return null;
  }
}

type MicrophoneProps = { flow: SpeakingFlow; isRecording: boolean; seconds: number | null; limit: number };

/**
 * Pressing in starts the take and letting go calls `stopTake`. A lost press passes `true`, as the
 * hook does when the app is interrupted. The arrow functions keep a press event from arriving as
 * that flag.
 */
function Microphone({ flow, isRecording, seconds, limit }: MicrophoneProps) {
  const { t } = useTranslation();
  const [isHeld, setHeld] = useState(false);
  const ending = t(isHeld ? 'conversation.release' : 'placementV2.answer.stopLabel');
  // The limit is rounded up, so 44.2 reads as 45 and a remainder of 0.4 doesn't read as 0.
  return (
    <View style={styles.microphone}>
      {isRecording && <ClockPill seconds={seconds} onDark />}
      <RecordButton
        size={72}
        halo={14}
        recording={isRecording}
        accessibilityLabel={t(isRecording ? 'exam.speaking.stop' : 'exam.speaking.record')}
        onPressIn={flow.startTake}
        onPressOut={() => flow.stopTake()}
        onPressLost={() => flow.stopTake(true)}
        onHold={setHeld}
      />
      <Text variant="caption" tone="onDarkMuted" style={styles.centred}>
        {isRecording ? ending : t('exam.speaking.limit', { count: Math.ceil(limit) })}
      </Text>
    </View>
  );
}

/**
 * The polite live region lets a screen reader announce a new status without cutting off what it is
 * saying.
 */
function Status({ text }: { text: string }) {
  return (
    <Text tone="onDarkSoft" aria-live="polite" style={[styles.centred, styles.status]}>
      {text}
    </Text>
  );
}

const styles = StyleSheet.create({
  controls: { gap: 10 },
  microphone: { alignItems: 'center', gap: 4 },
  centred: { textAlign: 'center' },
  status: { paddingVertical: 16 },
});
