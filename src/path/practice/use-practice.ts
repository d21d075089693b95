import { useState } from 'react';
import { activeNow } from '@/core/active-time';
import { useAsync } from '@/core/use-async';
import { services } from '@/services';
import type { BlockResult } from '@/services/http/path/blocks.records';
import type { AnswersByKey } from '@/services/http/path/blocks-attempt.records';
import type { PracticeSet } from '@/services/http/path/practice-gen.records';
import { useAction } from '@/shell/use-action';

type Round = { set: PracticeSet; startedAt: number };
/** What the learner did belongs to one round, even where the gateway hands out the same set again. */
type Work = { round: Round | null; answers: AnswersByKey; result: BlockResult | null };

const keysOf = ({ kind, questions, exercises }: PracticeSet) =>
  kind === 'questions' ? questions.map(({ n }) => String(n)) : exercises.map(({ id }) => id);

/** One set after another. The last result stays until the next set is there. */
export function usePractice(skill: string | undefined) {
  const load = useAsync(async () => ({ set: await services.practiceGen.next(skill), startedAt: activeNow() }));
  const [held, setHeld] = useState<Work>({ round: null, answers: {}, result: null });
  const { busy, failure, run } = useAction();

  const round = load.status === 'ready' ? load.data : null;
  const workIn = (work: Work): Work => (!round || work.round === round ? work : { round, answers: {}, result: null });
  const { answers, result } = workIn(held);
  const keys = round ? keysOf(round.set) : [];

  function answer(key: string, text: string) {
    // The verdicts are on the answers as they were sent.
    if (busy) return;
    setHeld((before) => {
      const work = workIn(before);
      return { ...work, answers: { ...work.answers, [key]: text } };
    });
  }
  function check() {
    if (!round) return;
    void run('practice.submit', async () => {
      const seconds = (activeNow() - round.startedAt) / 1000;
      setHeld({ round, answers, result: await services.practiceGen.submit(round.set.setId, answers, seconds) });
    });
  }

  const canCheck = !busy && keys.length > 0 && keys.every((key) => answers[key]?.trim());
  return { load, set: round?.set ?? null, answers, result, canCheck, failure, answer, check };
}
