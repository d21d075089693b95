import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from '@/platform/pressable';
import { AtFoot, RecordButton } from '@/ui';
import type { IconName } from '@/ui/icon';
import { useSingleTap } from '@/ui/tap-shield';
import { usePalette } from '@/ui/theme';
import type { AutoLabel, SpeakInput } from './speak-input.types';
import { MIC_SIZE, VoiceDisc, VoicePulse, VoiceShell, type VoiceSurface, VoiceWave } from './voice-bar';

type SpeakBarProps = {
  input: SpeakInput;
  surface?: VoiceSurface;
  /** What keeps the bar busy, such as the grading; it takes no presses then. */
  busy?: string | null;
  /** The button's label while nothing happens, and while a finger holds it. */
  idle: string;
  release: string;
  sub?: string;
  accessibilityLabel?: string;
  disabled?: boolean;
  /** Runs with every press that the input takes, but not while an answer is on its way. */
  onStart?: () => void;
};

/** The microphone bar at the foot of the page, below whatever the learner reads or says aloud. */
export function SpeakBar({ onStart, ...props }: SpeakBarProps) {
  const { t } = useTranslation();
  const { input, busy } = props;
  const { autoLabel, isInterrupted, recording, preparing } = input;
  const sub = isInterrupted ? t('conversation.voice.interrupted') : props.sub;
  const press = () => {
    if (input.start()) onStart?.();
  };
  return (
    <AtFoot>
      {autoLabel === null ? (
        <HoldBar {...props} take={input} sub={busy || recording || preparing ? undefined : sub} onPressIn={press} />
      ) : (
        <AutoBar {...props} sub={sub} label={autoLabel} onPress={press} />
      )}
    </AtFoot>
  );
}

type HoldBarProps = Pick<SpeakBarProps, 'surface' | 'busy' | 'idle' | 'sub' | 'accessibilityLabel' | 'disabled'> & {
  take: Pick<SpeakInput, 'recording' | 'preparing' | 'levels' | 'finish' | 'interrupt'>;
  release?: string;
  /** Below the texts; it isn't read out, or it would get into the take. */
  clock?: string;
  onPressIn: () => void;
};

/** The bar with the button to speak with. It tells how the recording that runs will end. */
export function HoldBar({
  take,
  surface = 'light',
  busy,
  idle,
  release,
  sub,
  clock,
  disabled,
  ...button
}: HoldBarProps) {
  const { t } = useTranslation();
  const [isHeld, setHeld] = useState(false);
  const { recording, preparing, levels } = take;

  function label() {
    if (busy) return busy;
    if (preparing) return t('conversation.voice.getReady');
    if (!recording) return idle;
    return isHeld ? (release ?? t('conversation.release')) : t('placementV2.answer.stopLabel');
  }

  return (
    <VoiceShell
      surface={surface}
      label={label()}
      sub={sub}
      clock={clock}
      wave={recording && <VoiceWave levels={levels} surface={surface} />}
    >
      <RecordButton
        {...button}
        size={MIC_SIZE}
        halo={6}
        recording={recording}
        preparing={preparing}
        disabled={Boolean(busy) || disabled}
        onPressOut={(isTap) => void take.finish(isTap)}
        onPressLost={() => void take.interrupt()}
        onHold={setHeld}
      />
    </VoiceShell>
  );
}

function AutoBar({
  input,
  label,
  surface = 'light',
  busy,
  sub,
  disabled,
  onPress,
}: SpeakBarProps & { label: AutoLabel; onPress: () => void }) {
  const { t } = useTranslation();
  const tap = useSingleTap(onPress);
  const isHeard = label === 'listening' || label === 'sendingSoon';
  const isOpen = isHeard || label === 'sayNow';
  const text = busy || t(`conversation.voice.${label}`);
  const disc = <StatusDisc label={label} isBusy={Boolean(busy)} />;

  return (
    <Pressable accessibilityRole="button" accessibilityLabel={text} disabled={Boolean(busy) || disabled} onPress={tap}>
      <VoiceShell
        surface={surface}
        label={text}
        sub={busy || isHeard ? undefined : sub}
        wave={isOpen && !busy && <VoiceWave levels={input.levels} surface={surface} heard={isHeard} />}
      >
        {label === 'sayNow' && !busy ? <VoicePulse>{disc}</VoicePulse> : disc}
      </VoiceShell>
    </Pressable>
  );
}

function StatusDisc({ label, isBusy }: { label: AutoLabel; isBusy: boolean }) {
  const { colors } = usePalette();
  const grey = (icon: IconName) => <VoiceDisc icon={icon} bg={colors.chip} fg={colors.muted} />;
  if (isBusy) return grey('clock');
  switch (label) {
    case 'listening':
    case 'sendingSoon':
      return <VoiceDisc icon="send" bg={colors.record} />;
    case 'sayNow':
      return <VoiceDisc icon="mic" bg={colors.primary} />;
    case 'tapToSpeak':
    case 'micOff':
      return grey('micOff');
    default:
      return grey('mic');
  }
}
