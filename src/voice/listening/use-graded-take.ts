import { useRef, useState } from 'react';
import { services } from '@/services';
import { againWhenBusy } from '@/services/again-when-busy';
import type { Take } from '@/services/device.types';
import { logFailure } from '@/services/diagnostics-log';
import { errorCodeOf } from '@/services/errors';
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

/** `ungraded` is the take whose grading failed. */
type Setback = { trouble: TakeTrouble | null; ungraded?: Take };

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
  onGraded: (grade: Grade) => void;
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
  const { maxSeconds, turn, answered, disabled = false, tags, grade, onGraded, onGrading } = options;
  const [isGrading, setGrading] = useState(false);
  const [setbacks, setSetbacks] = useState<ReadonlyMap<typeof turn, Setback>>(new Map());
  const { trouble, ungraded }: Setback = setbacks.get(turn) ?? { trouble: null };
  const setTrouble = (next: TakeTrouble | null, take?: Take) =>
    setSetbacks((before) => new Map(before).set(turn, { trouble: next, ungraded: take }));
  const isSending = useRef(false);

  async function send(take: Take) {
    isSending.current = true;
    setGrading(true);
    onGrading?.(true);
    setTrouble(null);
    try {
      onGraded(await againWhenBusy(() => grade(take)));
    } catch (error) {
      logFailure(tags.grade, error, take);
      setTrouble(problemOf(error), take);
    }
    isSending.current = false;
    setGrading(false);
    onGrading?.(false);
  }

  const input = useSpeakInput({
    kind: options.kind ?? 'sentence',
    maxMs: maxSeconds * 1000,
    recorder: services.recorder,
    turn,
    answered,
    paused: trouble !== null || options.paused,
    disabled: disabled || isGrading,
    onComplete: (_durationMs, take) => void send(take),
    onTooShort: options.tellsTooShort ? () => setTrouble('tooShort') : undefined,
    onBadTake: (take) => {
      if (tags.badTake) logFailure(tags.badTake, { code: take.verdict, message: take.verdict }, take);
      setTrouble(take.verdict === 'tooQuiet' ? 'tooQuiet' : 'tooNoisy');
    },
    onError: (error) => {
      logFailure(tags.recorder, error);
      setTrouble(error.code === 'permission' ? 'permission' : 'recorder');
    },
  });

  useMicAllowed(trouble === 'permission', () =>
    setSetbacks((before) => new Map([...before].filter(([, setback]) => setback.trouble !== 'permission'))),
  );

  const isHeld = input.autoLabel === null && (input.recording || input.preparing);
  const isHeard = input.autoLabel === 'listening' || input.autoLabel === 'sendingSoon';

  return {
    input,
    isGrading,
    /** From the first word until the grade. Disable what moves on or hands in meanwhile, or the take is lost. */
    isUnderWay: isHeld || isHeard || isGrading,
    isMicRefused: trouble === 'permission',
    problem: trouble && PROBLEMS[trouble],
    trouble,
    /** Only while the newest take is one that a second try may get graded. */
    canSendAgain: trouble === 'busy' || trouble === 'failed',
    sendAgain() {
      if (ungraded && !isSending.current) void send(ungraded);
    },
    clearProblem: () => setTrouble(null),
  };
}
