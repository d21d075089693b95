import { useRemoteConfig } from '@/core/remote-config';
import { services } from '@/services';
import { useAutoListen } from '@/voice/listening/auto-listen';
import { useVoiceWait, VOICE_WAITS } from '@/voice/listening/voice-mode';
import type { TurnCycle } from './turn-cycle';

type HandsFreeOptions = {
  mayListen: boolean;
  /** Beginners pause longer in the middle of a sentence. */
  isPatient: boolean;
};

/** Keeps the microphone open for as long as it may be, and hands what the learner says to the cycle. */
export function useHandsFree(cycle: TurnCycle, { mayListen, isPatient }: HandsFreeOptions) {
  const { turnMaxS, voice } = useRemoteConfig();
  const [wait] = useVoiceWait();
  const {
    drop: _,
    keepGoing,
    sendNow,
    ...listen
  } = useAutoListen({
    mayListen,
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
  return { listen, keepGoing, sendNow };
}
