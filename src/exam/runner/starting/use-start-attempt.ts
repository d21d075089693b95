import { useState } from 'react';
import { services } from '@/services';
import type { ExamAttempt } from '@/services/http/exam/exam-attempt.records';
import { useStillHere } from '@/shell/navigation/still-here';
import { useAction } from '@/shell/use-action';
import { loadErrorKey } from '../../exam-error';
import { startQueue } from '../../kit/queues';
import { clearDrafts } from '../drafts/exam-drafts';
import { progressOf, runsUnseen, sectionKeysOf } from './progress';

type StartState =
  { phase: 'idle' | 'starting' } | { phase: 'choose'; attempt: ExamAttempt; done: number; total: number };

export type StartControl = ReturnType<typeof useStartAttempt>;

function choiceOf(attempt: ExamAttempt): StartState {
  const { done, total } = progressOf(attempt);
  return { phase: 'choose', attempt, done, total };
}

/**
 * Starts an item's attempt. One that is already under way is offered first, to go on with or to start over; so is
 * `found`, if there is one.
 */
export function useStartAttempt(
  exam: string,
  itemId: string,
  onReady: (attempt: ExamAttempt) => void,
  found?: ExamAttempt,
) {
  const isStillHere = useStillHere();
  const [state, setState] = useState<StartState>(() => (found ? choiceOf(found) : { phase: 'idle' }));
  const { run, failure } = useAction();
  const error = failure && loadErrorKey(failure.error);

  /** `old` is the attempt that was offered: the learner has chosen, so whatever comes is opened. */
  async function open(old?: ExamAttempt, options?: { restart: true }) {
    setState({ phase: 'starting' });
    const attempt = await startQueue
      .send(() => services.exam.startAttempt(exam, itemId, options))
      .catch((refusal: unknown) => {
        setState(old ? state : { phase: 'idle' });
        throw refusal;
      });
    if (old && (options?.restart || attempt.id !== old.id)) clearDrafts(old.id, sectionKeysOf(old));
    // One that has run unseen is offered where it opens, however the learner gets there.
    const isUnderWay = attempt.status === 'open' && progressOf(attempt).started && !runsUnseen(attempt);
    if (!isStillHere()) setState({ phase: 'idle' });
    else if (!old && isUnderWay) setState(choiceOf(attempt));
    else onReady(attempt);
  }

  const begin = (old?: ExamAttempt, options?: { restart: true }) => void run('exam.start', () => open(old, options));

  return {
    state,
    error,
    /** Something has come up beside the button, which the page must bring into view. */
    hasNews: state.phase === 'choose' || error !== null,
    start: () => begin(),
    resume() {
      if (state.phase !== 'choose' || !isStillHere()) return;
      // Of a restart that failed, it may be only the answer that was lost, and then the offered attempt is no more.
      if (error) begin(state.attempt);
      else onReady(state.attempt);
    },
    restart() {
      if (state.phase === 'choose') begin(state.attempt, { restart: true });
    },
  };
}
