import { useFocusEffect } from 'expo-router';
import { useCallback, useEffectEvent } from 'react';
import type { LabAssessment } from '@/services/http/lab/pronunciation-result.records';
import type { Take } from '@/sound/device.types';
import type { AnswerKind } from '@/voice/listening/speak-input';
import { useGradedTake } from '@/voice/listening/use-graded-take';

type ReadAloudOptions = {
  /** Tells one sentence from another. */
  sentence: string;
  /** Names the screen in the log. */
  tag: 'lab' | 'ownSentence';
  kind?: AnswerKind;
  maxSeconds: number;
  /** The result that the learner has seen already: hands-free, the microphone then waits for their tap. */
  answered?: LabAssessment | null;
  /** Nothing is read at the moment. */
  isOff?: boolean;
  grade: (take: Take) => Promise<LabAssessment>;
  onGraded: (result: LabAssessment, take: Take) => void;
  /** Opens the screen that tells how to record better, if it has an answer to this. */
  advise?: (failure: unknown) => boolean;
};

/** Records a sentence that the learner reads aloud and has it graded, for as long as they wait for that. */
export function useReadAloud({ sentence, tag, isOff, ...options }: ReadAloudOptions) {
  const taking = useGradedTake({
    ...options,
    turn: sentence,
    answered: options.answered ?? null,
    disabled: isOff,
    tellsTooShort: true,
    tags: { grade: `${tag}.assess`, recorder: `${tag}.recorder` },
  });
  const letGo = useEffectEvent(taking.letGo);
  useFocusEffect(useCallback(() => () => letGo(), []));
  return { ...taking, tag, kind: options.kind, maxSeconds: options.maxSeconds };
}

export type ReadAloud = ReturnType<typeof useReadAloud>;
