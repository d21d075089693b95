import { useEffect } from 'react';
import { useRemoteConfig } from '@/core/remote-config';
import { services } from '@/services';
import { useAutoListen } from '@/voice/listening/auto-listen';
import { useVoiceWait, VOICE_WAITS } from '@/voice/listening/voice-mode';
import type { TurnCycle } from './turn-cycle';

/** Lets the last sound die away before the microphone opens. */
const OPEN_DELAY_MS = 250;

type HandsFreeOptions = {
  mayListen: boolean;
  /** Beginners pause longer in the middle of a sentence. */
  isPatient: boolean;
};

/** Keeps the microphone open for as long as it may be, and hands what the learner says to the cycle. */
export function useHandsFree(cycle: TurnCycle, { mayListen, isPatient }: HandsFreeOptions) {
  const { turnMaxS, voice } = useRemoteConfig();
  const [wait] = useVoiceWait();
  const { state, levels, endProgress, isHandingOver, open, close, keepGoing, sendNow } = useAutoListen({
    recorder: services.recorder,
    maxMs: turnMaxS * 1000,
    noSpeechMs: voice.noSpeechS * 1000,
    maxSpeechMs: voice.maxSpeechS * 1000,
    endSilenceMs: Math.round((isPatient ? voice.endSilencePatientMs : voice.endSilenceMs) * VOICE_WAITS[wait]),
    marginDb: voice.speechMarginDb,
    minSpeechMs: voice.minSpeechMs,
    live: cycle.makeLiveTurn,
    onComplete: (_durationMs, take, finishedAt, live) => cycle.submit(take, finishedAt, live),
    onNoSpeech: cycle.noteSilence,
    onBadTake: cycle.noteBadTake,
    onError: cycle.noteRecorderError,
  });

  const isDue = mayListen && state === 'off' && !isHandingOver;
  useEffect(() => {
    if (!isDue) return;
    const timer = setTimeout(open, OPEN_DELAY_MS);
    return () => clearTimeout(timer);
  }, [isDue, open]);
  useEffect(() => {
    if (!mayListen) close();
  }, [mayListen, close]);

  return { listen: { state, levels, endProgress, isHandingOver }, keepGoing, sendNow };
}
