import { useRef, useState } from 'react';
import { services } from '@/services';
import { againWhenBusy } from '@/services/again-when-busy';
import { logFailure } from '@/services/diagnostics-log';
import { isWorthKeeping } from '@/services/errors';
import type { Take } from '@/sound/device.types';
import { isRefusal } from '@/sound/recorder/recorder-error';
import { faultOf } from '@/sound/recorder/take-quality';
import { useMicAllowed } from '../recording/use-mic-allowed';
import { type AnswerKind, useSpeakInput } from './speak-input';

/** Why there is no grade, and the take that wasn't graded, if there is one. */
type Setback = { failure: unknown; ungraded?: Take };

type GradedTakeOptions<Grade> = {
  kind?: AnswerKind;
  maxSeconds: number;
  /** Which sentence or word is asked for. A problem is shown only with the one that it came from. */
  turn?: number | string;
  /** The grade on the screen, or null. After a new one, hands-free listening stays off until the learner taps. */
  answered: unknown;
  disabled?: boolean;
  /** Keeps the hands-free microphone closed. */
  paused?: boolean;
  /** Without it, a press that was too short passes in silence. */
  tellsTooShort?: boolean;
  /** Under which tags the failures of the grading, of the recorder and of the device's own check are logged. */
  tags: { grade: string; recorder: string; badTake?: string };
  /** A take uses `grade` and `onGraded` as they were when it ended, so a late grade goes to the right sentence. */
  grade: (take: Take) => Promise<Grade>;
  onGraded: (grade: Grade, take: Take) => void;
  /** Told why a take wasn't graded. Answers whether another screen explains it. */
  advise?: (failure: unknown) => boolean;
  /** Tells a parent when grading starts and ends; it goes on even if this component is closed meanwhile. */
  onGrading?: (isGrading: boolean) => void;
};

/** Records what the learner says and has it graded, one take at a time. */
export function useGradedTake<Grade>(options: GradedTakeOptions<Grade>) {
  const { maxSeconds, turn, answered, disabled = false, tags, grade, onGraded, advise, onGrading } = options;
  const [isGrading, setGrading] = useState(false);
  const [setbacks, setSetbacks] = useState<ReadonlyMap<typeof turn, Setback>>(new Map());
  const { failure, ungraded }: Setback = setbacks.get(turn) ?? { failure: null };
  const setFailure = (next: unknown, take?: Take) =>
    setSetbacks((before) => new Map(before).set(turn, { failure: next, ungraded: take }));
  /** The take for whose grade the learner waits. */
  const awaited = useRef<Take | null>(null);

  function letGo() {
    awaited.current = null;
    setGrading(false);
    onGrading?.(false);
  }

  async function send(take: Take) {
    awaited.current = take;
    setGrading(true);
    onGrading?.(true);
    setFailure(null);
    try {
      const result = await againWhenBusy(() => grade(take));
      if (awaited.current === take) onGraded(result, take);
    } catch (error) {
      logFailure(tags.grade, error, take);
      const isExplained = awaited.current !== take || advise?.(error);
      if (!isExplained) setFailure(error, take);
    }
    if (awaited.current === take) letGo();
  }

  const input = useSpeakInput({
    kind: options.kind ?? 'sentence',
    maxMs: maxSeconds * 1000,
    recorder: services.recorder,
    turn,
    answered,
    paused: failure !== null || options.paused,
    hasFailed: failure !== null && !isRefusal(failure),
    disabled: disabled || isGrading,
    onComplete: (_durationMs, take) => {
      // The learner may have turned to something else while the recorder was finishing.
      if (!disabled) void send(take);
    },
    onTooShort: options.tellsTooShort ? (error) => setFailure(error) : undefined,
    onBadTake: (take) => {
      if (tags.badTake) logFailure(tags.badTake, { code: take.verdict, message: take.verdict }, take);
      const poor = faultOf(take);
      if (!advise?.(poor)) setFailure(poor);
    },
    onError: (error) => {
      logFailure(tags.recorder, error);
      setFailure(error);
    },
  });

  useMicAllowed(isRefusal(failure), () =>
    setSetbacks((before) => new Map([...before].filter(([, setback]) => !isRefusal(setback.failure)))),
  );

  return {
    input,
    isGrading,
    /** From the first word until the grade. Disable what hands in meanwhile, or the take is lost. */
    isUnderWay: input.isUnderWay || isGrading,
    /**
     * The button records. Disable what leads on meanwhile, or the take is lost. Nobody has to stay for a grade, nor for
     * the voices around them that a hands-free microphone hears.
     */
    isTaking: input.autoLabel === null && input.isUnderWay,
    /** Why the last take came to nothing, for `TakeNotice`; null while all is well. */
    failure,
    /** Only while there is a take that a second try may get graded. */
    sendAgain:
      ungraded && isWorthKeeping(failure)
        ? () => {
            if (awaited.current === null) void send(ungraded);
          }
        : undefined,
    /** The learner goes on without the grade; when it comes, it concerns nobody. */
    letGo,
    clearProblem: () => setFailure(null),
  };
}
