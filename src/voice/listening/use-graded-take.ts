import { useState } from 'react';
import { services } from '@/services';
import { againWhenBusy } from '@/services/again-when-busy';
import type { Take } from '@/services/device.types';
import { logFailure } from '@/services/diagnostics-log';
import { errorCodeOf } from '@/services/errors';
import { useSpeakInput } from './speak-input';

type TakeProblem = 'busy' | 'quality' | 'failed';

type GradedTakeOptions<Grade> = {
  maxSeconds: number;
  /** Which of the block's sentences is asked for. */
  turn?: number;
  /** The grade that is shown: hands-free, the microphone then waits for a tap. */
  answered: unknown;
  disabled?: boolean;
  /** Under which tags the failures of the grading and of the recorder are logged. */
  tags: { grade: string; recorder: string };
  /** These two are the ones of the moment when the take ended, wherever the learner has gone since. */
  grade: (take: Take) => Promise<Grade>;
  onGraded: (grade: Grade) => void;
  /** For a holder that outlives this one: a grading goes on when its step is left. */
  onGrading?: (isGrading: boolean) => void;
};

function problemOf(error: unknown): TakeProblem {
  const code = errorCodeOf(error);
  if (code === 'lane_busy') return 'busy';
  return code === 'audio_quality' ? 'quality' : 'failed';
}

/** Records what the learner says in a block and has it graded, one take at a time. */
export function useGradedTake<Grade>(options: GradedTakeOptions<Grade>) {
  const { maxSeconds, turn, answered, disabled = false, tags, grade, onGraded, onGrading } = options;
  const [isGrading, setGrading] = useState(false);
  const [trouble, setTrouble] = useState<TakeProblem | 'permission' | null>(null);

  async function send(take: Take) {
    setGrading(true);
    onGrading?.(true);
    setTrouble(null);
    try {
      onGraded(await againWhenBusy(() => grade(take)));
    } catch (error) {
      logFailure(tags.grade, error, take);
      setTrouble(problemOf(error));
    }
    setGrading(false);
    onGrading?.(false);
  }

  const input = useSpeakInput({
    kind: 'sentence',
    maxMs: maxSeconds * 1000,
    recorder: services.recorder,
    turn,
    answered,
    paused: trouble !== null,
    disabled: disabled || isGrading,
    onComplete: (_durationMs, take) => void send(take),
    onBadTake: () => setTrouble('quality'),
    onError: (error) => {
      logFailure(tags.recorder, error);
      setTrouble(error.code === 'permission' ? 'permission' : 'failed');
    },
  });

  const isHeld = input.autoLabel === null && (input.recording || input.preparing);
  const isHeard = input.autoLabel === 'listening' || input.autoLabel === 'sendingSoon';

  return {
    input,
    isGrading,
    /** A key or a second finger could move on meanwhile, and the take would count for another sentence. */
    isHeld,
    /** From the first word until the grade: an answer that is sent now would go without it. */
    isUnderWay: isHeld || isHeard || isGrading,
    isMicRefused: trouble === 'permission',
    problem: trouble === 'permission' ? null : trouble,
    clearProblem: () => setTrouble(null),
  };
}
