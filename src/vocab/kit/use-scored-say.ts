import { useState } from 'react';
import { useRemoteConfig } from '@/core/remote-config';
import { services } from '@/services';
import type { WordSayResult } from '@/services/http/vocabulary/vocab.records';
import type { SayPart } from '@/services/http/vocabulary/vocab.types';
import type { AnswerKind } from '@/voice/listening/speak-input';
import type { SpeakInput } from '@/voice/listening/speak-input.types';
import { useGradedTake } from '@/voice/listening/use-graded-take';

export type SpokenAnswer = WordSayResult;

type ScoredSayOptions = {
  /** Without one nothing is graded. */
  wordId: string | null | undefined;
  part: SayPart;
  /** How long a pause may be before it ends the take; unless told, as the part suggests. */
  kind?: AnswerKind;
  /** The handler of the moment when the take ended gets its answer, wherever the learner has gone since. */
  onResult: (answer: SpokenAnswer) => void;
  /** Keeps the hands-free microphone closed. */
  paused?: boolean;
  /** The screen holds a passing answer: the microphone stays closed until the learner wants another try. */
  passed?: boolean;
};

export type ScoredSay = {
  hold: SpeakInput;
  scoring: boolean;
  /** From the first word until the grade. */
  isUnderWay: boolean;
  /** The button records: what leads on has to wait. */
  isTaking: boolean;
  /** Why the last take came to nothing; null while all is well. */
  failure: unknown;
  /** Sends the take whose grading has just failed once more, where that may help. */
  retry: (() => void) | undefined;
};

/** Records a word or a sentence and has it graded. The screen decides what passes. */
export function useScoredSay(options: ScoredSayOptions): ScoredSay {
  const { wordId, part, kind, onResult, paused = false, passed = false } = options;
  const { labReadAloudMaxS } = useRemoteConfig();
  const turn = `${wordId ?? ''}:${part}`;
  const [answered, setAnswered] = useState<{ turn: string } | null>(null);
  const [againAt, setAgainAt] = useState<string | null>(null);

  const graded = useGradedTake({
    kind: kind ?? (part === 'word' || part === 'recall' ? 'word' : 'sentence'),
    maxSeconds: labReadAloudMaxS,
    turn,
    answered: answered?.turn === turn ? answered : null,
    paused: paused || (passed && againAt !== turn),
    tellsTooShort: true,
    tags: { grade: 'vocab.say', recorder: 'vocab.recorder', badTake: 'vocab.badTake' },
    grade: async (take) => (wordId ? services.vocab.say(wordId, part, take) : null),
    onGraded(answer) {
      if (!answer) return;
      setAgainAt(null);
      setAnswered({ turn });
      onResult(answer);
    },
  });
  const { input } = graded;

  function start() {
    if (!input.start()) return false;
    graded.clearProblem();
    if (passed) setAgainAt(turn);
    return true;
  }

  return {
    hold: { ...input, start },
    scoring: graded.isGrading,
    isUnderWay: graded.isUnderWay,
    isTaking: graded.isTaking,
    failure: graded.failure,
    retry: graded.sendAgain,
  };
}
