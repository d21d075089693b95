import { useRemoteConfig } from '@/core/remote-config';
import { services } from '@/services';
import { useHoldToRecord } from '@/voice/listening/hold-to-record';
import type { TurnCycle } from './turn-cycle';

/** Hands what the learner says with the button to the cycle. `onPress` hears of each press that begins a recording. */
export function useTalkButton(cycle: TurnCycle, { disabled, onPress }: { disabled: boolean; onPress: () => void }) {
  const { turnMaxS } = useRemoteConfig();
  const { start, ...button } = useHoldToRecord({
    maxMs: turnMaxS * 1000,
    recorder: services.recorder,
    disabled,
    onComplete: (_durationMs, take, releasedAt) => cycle.submit(take, releasedAt),
    onTooShort: cycle.noteTooShort,
    onBadTake: cycle.noteBadHold,
    onError: cycle.noteRecorderError,
  });

  function press() {
    if (!start()) return;
    cycle.notePress();
    onPress();
  }
  return { ...button, press };
}
