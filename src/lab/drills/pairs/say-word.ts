import { useState } from 'react';
import { services } from '@/services';
import type { SoundPair } from '@/services/http/account/content.records';
import type { PairWord } from '@/services/http/lab/pairs.records';
import { useGradedTake } from '@/voice/listening/use-graded-take';

const MAX_SECONDS = 5;

/** Has the learner say the pair's first word, once `isAsked`, and the gateway tell which of the two it heard. */
export function useSayWord(pair: SoundPair, isAsked: boolean) {
  const [heard, setHeard] = useState<PairWord | null>(null);
  const taking = useGradedTake({
    kind: 'word',
    maxSeconds: MAX_SECONDS,
    answered: null,
    paused: !isAsked || heard !== null,
    tellsTooShort: true,
    tags: { grade: 'pairs.judge', recorder: 'pairs.recorder' },
    grade: (take) => services.pairs.judge(pair.id, 'a', take),
    onGraded: setHeard,
  });
  return { ...taking, heard, retry: () => setHeard(null) };
}
