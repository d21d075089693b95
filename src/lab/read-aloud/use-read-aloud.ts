import { useFocusEffect } from 'expo-router';
import { useCallback, useEffectEvent } from 'react';
import type { LabAssessment } from '@/services/http/lab/pronunciation-result.records';
import type { Take } from '@/sound/device.types';
import type { AnswerKind } from '@/voice/listening/speak-input';
import { type TakeTrouble, useGradedTake } from '@/voice/listening/use-graded-take';

/** Why there is no grade. */
export type GradeProblem = 'lane_busy' | 'network' | 'quality' | 'tooLong' | 'empty';

const PROBLEMS = {
  busy: 'lane_busy',
  failed: 'network',
  recorder: 'network',
  quality: 'quality',
  tooQuiet: 'quality',
  tooNoisy: 'quality',
  tooShort: null,
  permission: null,
} as const satisfies Record<TakeTrouble, GradeProblem | null>;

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
  advise?: (trouble: TakeTrouble, error?: unknown) => boolean;
  /** What is wrong with the sentence itself. */
  problemOf?: (error: unknown) => GradeProblem | null;
};

/** Records a sentence that the learner reads aloud and has it graded, for as long as they wait for that. */
export function useReadAloud({ sentence, tag, isOff, problemOf, ...options }: ReadAloudOptions) {
  const taking = useGradedTake({
    ...options,
    turn: sentence,
    answered: options.answered ?? null,
    disabled: isOff,
    tellsTooShort: true,
    tags: { grade: `${tag}.assess`, recorder: `${tag}.recorder` },
  });
  const { trouble, error } = taking;
  const letGo = useEffectEvent(taking.letGo);
  useFocusEffect(useCallback(() => () => letGo(), []));
  return {
    ...taking,
    kind: options.kind,
    maxSeconds: options.maxSeconds,
    problem: problemOf?.(error) ?? (trouble && PROBLEMS[trouble]),
  };
}

export type ReadAloud = ReturnType<typeof useReadAloud>;
