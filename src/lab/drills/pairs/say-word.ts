import { useRef, useState } from 'react';
import { services } from '@/services';
import type { Take } from '@/services/device.types';
import { logFailure } from '@/services/diagnostics-log';
import type { SoundPair } from '@/services/http/account/content.records';
import type { PairWord } from '@/services/http/lab/pairs.records';
import { useSpeakInput } from '@/voice/listening/speak-input';
import { useMicAllowed } from '@/voice/recording/use-mic-allowed';

const MAX_MS = 5000;

export type SayTrouble = 'permission' | 'quality' | 'unavailable' | 'tooShort';

/** `unjudged`: the take that can be sent again. */
type Setback = { trouble: SayTrouble; unjudged?: Take };

/** Has the learner say the pair's first word, once `isAsked`, and the gateway tell which of the two it heard. */
export function useSayWord(pair: SoundPair, isAsked: boolean) {
  const [isJudging, setJudging] = useState(false);
  const [heard, setHeard] = useState<PairWord | null>(null);
  const [setback, setSetback] = useState<Setback | null>(null);
  const isSending = useRef(false);

  const judge = async (take: Take) => {
    if (isSending.current) return;
    isSending.current = true;
    setJudging(true);
    setSetback(null);
    try {
      setHeard(await services.pairs.judge(pair.id, 'a', take));
    } catch (error) {
      logFailure('pairs.judge', error, take);
      setSetback({ trouble: 'unavailable', unjudged: take });
    }
    isSending.current = false;
    setJudging(false);
  };

  const input = useSpeakInput({
    kind: 'word',
    maxMs: MAX_MS,
    recorder: services.recorder,
    paused: !isAsked || heard !== null || setback !== null,
    disabled: isJudging,
    onComplete: (_durationMs, take) => void judge(take),
    onTooShort: () => setSetback({ trouble: 'tooShort' }),
    onBadTake: () => setSetback({ trouble: 'quality' }),
    onError: (error) => {
      logFailure('pairs.recorder', error);
      setSetback({ trouble: error.code === 'permission' ? 'permission' : 'unavailable' });
    },
  });
  const clearTrouble = () => setSetback(null);
  useMicAllowed(setback?.trouble === 'permission', clearTrouble);

  const unjudged = setback?.unjudged;
  return {
    // A tap opens the microphone again.
    input: setback && input.autoLabel === 'micOff' ? { ...input, autoLabel: 'tapToSpeak' as const } : input,
    isJudging,
    heard,
    trouble: setback?.trouble,
    clearTrouble,
    sendAgain: unjudged && (() => void judge(unjudged)),
    retry: () => setHeard(null),
  };
}
