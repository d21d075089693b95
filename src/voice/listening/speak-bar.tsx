import { useTranslation } from 'react-i18next';
import { Pressable } from '@/platform/pressable';
import { RecordButton } from '@/ui';
import type { IconName } from '@/ui/icon';
import { usePalette } from '@/ui/theme';
import type { AutoLabel, SpeakInput } from './speak-input.types';
import { MIC_SIZE, VoiceDisc, VoicePulse, VoiceShell, type VoiceSurface, VoiceWave } from './voice-bar';

type SpeakBarProps = {
  input: SpeakInput;
  surface?: VoiceSurface;
  /** What keeps the bar busy, such as the grading; it takes no presses then. */
  busy?: string | null;
  /** The button's label while nothing happens, and while it is held. */
  idle: string;
  release: string;
  sub?: string;
  accessibilityLabel?: string;
  disabled?: boolean;
  /** Runs with every press that the input takes, but not while an answer is on its way. */
  onStart?: () => void;
};

/** The microphone bar below whatever the learner reads or says aloud. */
export function SpeakBar(props: SpeakBarProps) {
  const { t } = useTranslation();
  const { autoLabel, isInterrupted } = props.input;
  const sub = isInterrupted ? t('conversation.voice.interrupted') : props.sub;
  return autoLabel === null ? <HoldBar {...props} sub={sub} /> : <AutoBar {...props} sub={sub} label={autoLabel} />;
}

function HoldBar({ input, surface = 'light', busy, idle, release, sub, ...props }: SpeakBarProps) {
  const { t } = useTranslation();
  const { recording, preparing, levels } = input;

  function label() {
    if (busy) return busy;
    if (preparing) return t('conversation.voice.getReady');
    return recording ? release : idle;
  }

  return (
    <VoiceShell
      surface={surface}
      label={label()}
      sub={busy || recording || preparing ? undefined : sub}
      wave={recording && <VoiceWave levels={levels} surface={surface} />}
    >
      <RecordButton
        size={MIC_SIZE}
        halo={6}
        recording={recording}
        preparing={preparing}
        disabled={Boolean(busy) || props.disabled}
        accessibilityLabel={props.accessibilityLabel}
        onPressIn={() => {
          if (input.start()) props.onStart?.();
        }}
        onPressOut={(hasLetGo) => void input.finish(hasLetGo)}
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
  onStart,
}: SpeakBarProps & { label: AutoLabel }) {
  const { t } = useTranslation();
  const isHeard = label === 'listening' || label === 'sendingSoon';
  const isOpen = isHeard || label === 'sayNow';
  const text = busy || t(`conversation.voice.${label}`);
  const disc = <StatusDisc label={label} isBusy={Boolean(busy)} />;

  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={text}
      disabled={Boolean(busy) || disabled}
      onPress={() => {
        if (input.start()) onStart?.();
      }}
    >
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
