import { useState } from 'react';
import { services } from '@/services';
import type { Take } from '@/services/device.types';
import { logFailure } from '@/services/diagnostics-log';
import type { SoundPair } from '@/services/http/account/content.records';
import type { PairWord } from '@/services/http/lab/pairs.records';
import { useSpeakInput } from '@/voice/listening/speak-input';

const MAX_MS = 5000;

export type SayTrouble = 'permission' | 'quality' | 'unavailable' | 'tooShort';

/** Has the learner say the pair's first word, once `isAsked`, and the gateway tell which of the two it heard. */
export function useSayWord(pair: SoundPair, isAsked: boolean) {
  const [isJudging, setJudging] = useState(false);
  const [heard, setHeard] = useState<PairWord | null>(null);
  const [trouble, setTrouble] = useState<SayTrouble | null>(null);

  const judge = async (take: Take) => {
    setJudging(true);
    setTrouble(null);
    try {
      setHeard(await services.pairs.judge(pair.id, 'a', take));
    } catch (error) {
      logFailure('pairs.judge', error, take);
      setTrouble('unavailable');
    }
    setJudging(false);
  };

  const input = useSpeakInput({
    kind: 'word',
    maxMs: MAX_MS,
    recorder: services.recorder,
    paused: !isAsked || heard !== null || trouble !== null,
    disabled: isJudging,
    onComplete: (_durationMs, take) => void judge(take),
    onTooShort: () => setTrouble('tooShort'),
    onBadTake: () => setTrouble('quality'),
    onError: (error) => {
      logFailure('pairs.recorder', error);
      setTrouble(error.code === 'permission' ? 'permission' : 'unavailable');
    },
  });

  return { input, isJudging, heard, trouble, clearTrouble: () => setTrouble(null), retry: () => setHeard(null) };
}
