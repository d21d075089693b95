import { useRef, useState } from 'react';
import { services } from '@/services';
import { againWhenBusy } from '@/services/again-when-busy';
import { logFailure } from '@/services/diagnostics-log';
import { errorCodeOf } from '@/services/errors';
import type { Take } from '@/sound/device.types';
import { useMicAllowed } from '../recording/use-mic-allowed';
import { type AnswerKind, useSpeakInput } from './speak-input';

type TakeProblem = 'busy' | 'quality' | 'failed';

/** Everything that can go wrong with a take, for a screen that has words for each, and what the others call it. */
const PROBLEMS = {
  busy: 'busy',
  quality: 'quality',
  failed: 'failed',
  tooShort: 'quality',
  tooQuiet: 'quality',
  tooNoisy: 'quality',
  recorder: 'failed',
  permission: null,
} as const satisfies Record<string, TakeProblem | null>;
export type TakeTrouble = keyof typeof PROBLEMS;

/** `ungraded` is the take whose grading failed, and `error` the reason. */
type Setback = { trouble: TakeTrouble | null; ungraded?: Take; error?: unknown };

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
  /** Told why a take came to nothing, with the gateway's error. Answers whether another screen explains it. */
  advise?: (trouble: TakeTrouble, error?: unknown) => boolean;
  /** Tells a parent when grading starts and ends; it goes on even if this component is closed meanwhile. */
  onGrading?: (isGrading: boolean) => void;
};

function problemOf(error: unknown): TakeProblem {
  const code = errorCodeOf(error);
  if (code === 'lane_busy') return 'busy';
  return code === 'audio_quality' ? 'quality' : 'failed';
}

/** Records what the learner says and has it graded, one take at a time. */
export function useGradedTake<Grade>(options: GradedTakeOptions<Grade>) {
  const { maxSeconds, turn, answered, disabled = false, tags, grade, onGraded, advise, onGrading } = options;
  const [isGrading, setGrading] = useState(false);
  const [setbacks, setSetbacks] = useState<ReadonlyMap<typeof turn, Setback>>(new Map());
  const { trouble, ungraded, error }: Setback = setbacks.get(turn) ?? { trouble: null };
  const setTrouble = (next: TakeTrouble | null, more?: Omit<Setback, 'trouble'>) =>
    setSetbacks((before) => new Map(before).set(turn, { trouble: next, ...more }));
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
    setTrouble(null);
    try {
      const result = await againWhenBusy(() => grade(take));
      if (awaited.current === take) onGraded(result, take);
    } catch (failure) {
      logFailure(tags.grade, failure, take);
      const problem = problemOf(failure);
      const isExplained = awaited.current !== take || advise?.(problem, failure);
      if (!isExplained) setTrouble(problem, { ungraded: take, error: failure });
    }
    if (awaited.current === take) letGo();
  }

  const input = useSpeakInput({
    kind: options.kind ?? 'sentence',
    maxMs: maxSeconds * 1000,
    recorder: services.recorder,
    turn,
    answered,
    paused: trouble !== null || options.paused,
    hasFailed: trouble !== null && trouble !== 'permission',
    disabled: disabled || isGrading,
    onComplete: (_durationMs, take) => {
      // The learner may have turned to something else while the recorder was finishing.
      if (!disabled) void send(take);
    },
    onTooShort: options.tellsTooShort ? () => setTrouble('tooShort') : undefined,
    onBadTake: (take) => {
      if (tags.badTake) logFailure(tags.badTake, { code: take.verdict, message: take.verdict }, take);
      const verdict = take.verdict === 'tooQuiet' ? 'tooQuiet' : 'tooNoisy';
      if (!advise?.(verdict)) setTrouble(verdict);
    },
    onError: (failure) => {
      logFailure(tags.recorder, failure);
      setTrouble(failure.code === 'permission' ? 'permission' : 'recorder');
    },
  });

  useMicAllowed(trouble === 'permission', () =>
    setSetbacks((before) => new Map([...before].filter(([, setback]) => setback.trouble !== 'permission'))),
  );

  return {
    input,
    isGrading,
    /** From the first word until the grade. Disable what moves on or hands in meanwhile, or the take is lost. */
    isUnderWay: input.isUnderWay || isGrading,
    isMicRefused: trouble === 'permission',
    problem: trouble && PROBLEMS[trouble],
    trouble,
    error,
    /** Only while the newest take is one that a second try may get graded. */
    canSendAgain: trouble === 'busy' || trouble === 'failed',
    sendAgain() {
      if (ungraded && awaited.current === null) void send(ungraded);
    },
    /** The learner goes on without the grade; when it comes, it concerns nobody. */
    letGo,
    clearProblem: () => setTrouble(null),
  };
}
