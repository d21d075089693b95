import { useRef, useState } from 'react';
import { useRemoteConfig } from '@/core/remote-config';
import { services } from '@/services';
import { DOUBLE_TAP_MS } from '@/ui/tap-shield';
import { useHoldToRecord } from '@/voice/listening/hold-to-record';
import type { TurnCycle } from './turn-cycle';

/** A shorter press is a tap. */
const TAP_MS = 300;

type TalkButtonOptions = {
  disabled: boolean;
  /** Help is open or something plays: what is recorded now is no answer, and is thrown away. */
  isCovered: boolean;
  onPress: () => void;
};

/** The button that is held while speaking. Where hands-free listening exists, a tap starts and the next one sends. */
export function useTalkButton(cycle: TurnCycle, { disabled, isCovered, onPress }: TalkButtonOptions) {
  const { turnMaxS, voice } = useRemoteConfig();
  const tapToggle = voice.autoListen;
  const { start, finish, ...view } = useHoldToRecord({
    maxMs: turnMaxS * 1000,
    recorder: services.recorder,
    disabled,
    isCovered,
    onComplete: (_durationMs, take, releasedAt) => cycle.submit(take, releasedAt),
    onTooShort: cycle.noteTooShort,
    onBadTake: cycle.noteBadHold,
    onError: cycle.noteRecorderError,
  });

  /** Null when the press began no recording, so that its release means nothing. */
  const pressedAt = useRef<number | null>(null);
  const [tappedAt, setTappedAt] = useState<number | null>(null);
  // A recording can end by itself, and the latch with it.
  const latched = tappedAt !== null && (view.recording || view.preparing);

  function pressIn() {
    pressedAt.current = null;
    // The second half of a double tap would end what the first has just begun. It goes on with that, tapped or held.
    const goesOn = latched && Date.now() - tappedAt < DOUBLE_TAP_MS;
    if (latched && !goesOn) return void finish();
    if (!goesOn && !start()) return;
    setTappedAt(null);
    pressedAt.current = Date.now();
    cycle.notePress();
    onPress();
  }

  function pressOut(hasLetGo = true) {
    if (pressedAt.current === null) return;
    const isTap = hasLetGo && tapToggle && Date.now() - pressedAt.current < TAP_MS;
    pressedAt.current = null;
    if (isTap) setTappedAt(Date.now());
    else void finish(hasLetGo);
  }

  return { ...view, tapToggle, latched, pressIn, pressOut };
}
