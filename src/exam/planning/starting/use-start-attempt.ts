import { useRef, useState } from 'react';
import { services } from '@/services';
import type { ExamAttempt } from '@/services/http/exam/exam-attempt.records';
import { useStillHere } from '@/shell/navigation/still-here';
import { type ExamErrorKey, examErrorKey } from '../../exam-error';
import { clearDrafts } from '../../runner/drafts/exam-drafts';
import { progressOf, sectionKeysOf } from './progress';

type StartState =
  { phase: 'idle' | 'starting' } | { phase: 'choose'; attempt: ExamAttempt; done: number; total: number };

export type StartControl = ReturnType<typeof useStartAttempt>;

/** Starts an item's attempt. One that is already under way is offered first, to go on with or to start over. */
export function useStartAttempt(exam: string, itemId: string, onReady: (attempt: ExamAttempt) => void) {
  const isStillHere = useStillHere();
  const [state, setState] = useState<StartState>({ phase: 'idle' });
  const [error, setError] = useState<ExamErrorKey | null>(null);
  const isAsking = useRef(false);

  /** `old` is the attempt that was offered: the learner has chosen, so whatever comes is opened. */
  async function ask(old?: ExamAttempt, options?: { restart: true }) {
    if (isAsking.current) return;
    isAsking.current = true;
    setState({ phase: 'starting' });
    setError(null);
    const attempt = await services.exam.startAttempt(exam, itemId, options).catch((failure: unknown) => {
      setError(examErrorKey(failure));
      return null;
    });
    isAsking.current = false;
    if (!attempt) return setState(old ? state : { phase: 'idle' });

    if (old && (options?.restart || attempt.id !== old.id)) clearDrafts(old.id, sectionKeysOf(old));
    const { started, done, total } = progressOf(attempt);
    if (!isStillHere()) setState({ phase: 'idle' });
    else if (!old && attempt.status === 'open' && started) setState({ phase: 'choose', attempt, done, total });
    else onReady(attempt);
  }

  return {
    state,
    error,
    start: () => void ask(),
    resume() {
      if (state.phase !== 'choose' || !isStillHere()) return;
      // Of a restart that failed, it may be only the answer that was lost, and then the offered attempt is no more.
      if (error) void ask(state.attempt);
      else onReady(state.attempt);
    },
    restart() {
      if (state.phase === 'choose') void ask(state.attempt, { restart: true });
    },
  };
}
