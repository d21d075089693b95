import { useRef, useState } from 'react';
import { isSameAnswer } from '@/core/same-answer';
import { services } from '@/services';
import { confirmed } from '@/services/confirmed';
import { logFailure } from '@/services/diagnostics-log';
import { hasCode, ServiceError } from '@/services/errors';
import type { NewRealScore, RealScore, RealScoreList } from '@/services/http/exam/exam-planning.records';
import { createQueue } from '@/shell/request-queue';
import { currentSession } from '@/shell/session-end';
import { useAction } from '@/shell/use-action';

/** A warning's `reason` is the gateway's code for a refusal. */
export type LogNotice = { kind: 'saved' } | { kind: 'warning'; reason: string } | null;

const contentOf = ({ variant, takenOn, bands, overall }: NewRealScore) => ({ variant, takenOn, bands, overall });
const isSameScore = (one: NewRealScore, other: NewRealScore) => isSameAnswer(contentOf(one), contentOf(other));

const idsOf = (scores: readonly RealScore[]) => scores.map(({ id }) => id);

function warningOf(failure: unknown): LogNotice {
  const reason = failure instanceof ServiceError ? failure.params['reason'] : undefined;
  return { kind: 'warning', reason: typeof reason === 'string' ? reason : 'other' };
}

const additions = createQueue();

/** With a test that is still being saved, or the learner would enter it again. */
export const loadScores = (exam: string) => additions.load(() => services.exam.realScores(exam));

async function removeFromLog(exam: string, id: string): Promise<void> {
  const isGone = async () => !idsOf((await services.exam.realScores(exam)).scores).includes(id);
  await confirmed(services.exam.removeRealScore(exam, id), isGone).catch((failure: unknown) => {
    // Gone already: an earlier try got through.
    if (!hasCode(failure, 'not_found')) throw failure;
  });
}

/** Adds to and removes from the list of real scores. `refresh` has the shown list loaded again. */
export function useScoreLog(exam: string, list: RealScoreList, refresh: () => void) {
  const saving = useAction();
  const [isSaved, setSaved] = useState(false);
  const [unremovedId, setUnremovedId] = useState<string | null>(null);
  /** Of the saves that failed: the ids that the list had before them, and what they sent. */
  const inDoubt = useRef<{ known: readonly string[]; sent: readonly NewRealScore[] } | null>(null);

  /** Entries of the same test that are in the log although saving them failed. */
  async function arrivedAnyway({ variant, takenOn }: NewRealScore): Promise<RealScore[]> {
    if (!inDoubt.current) return [];
    const { known, sent } = inDoubt.current;
    const { scores } = await services.exam.realScores(exam);
    const added = scores.filter((score) => !known.includes(score.id) && sent.some((one) => isSameScore(one, score)));
    const arrived = added.filter((score) => score.variant === variant && score.takenOn === takenOn);
    // Full, perhaps, by what another device has added.
    if (arrived.length === 0 && idsOf(scores).join() !== idsOf(list.scores).join()) refresh();
    return arrived;
  }

  async function send(score: NewRealScore) {
    const session = currentSession();
    const isWanted = (other: RealScore) => isSameScore(other, score);
    const arrived = await arrivedAnyway(score);
    const held = arrived.find(isWanted);
    // The learner was told that they aren't saved and doesn't see them: what is sent now corrects them.
    const corrected = idsOf(arrived).filter((id) => id !== held?.id && !idsOf(list.scores).includes(id));
    for (const id of corrected) {
      if (session === currentSession()) await removeFromLog(exam, id);
    }
    if (held || session !== currentSession()) return;

    const { known = idsOf(list.scores), sent = [] } = inDoubt.current ?? {};
    await services.exam.addRealScore(exam, score).catch(async (failure: unknown) => {
      inDoubt.current = { known, sent: [...sent, score] };
      if (!(await arrivedAnyway(score).catch(() => [])).some(isWanted)) throw failure;
    });
  }

  const notice: LogNotice = isSaved ? { kind: 'saved' } : saving.failure && warningOf(saving.failure.error);
  return {
    isSaving: saving.busy,
    notice,
    /** The score whose removal failed last. */
    unremovedId,
    /** Answers whether the score is in the log now. */
    async add(score: NewRealScore): Promise<boolean> {
      setSaved(false);
      if (!(await saving.run('exam.realScore.add', () => additions.send(() => send(score))))) return false;
      setSaved(true);
      inDoubt.current = null;
      refresh();
      return true;
    },
    remove(id: string) {
      setUnremovedId(null);
      removeFromLog(exam, id).then(refresh, (failure: unknown) => {
        logFailure('exam.realScore.remove', failure);
        setUnremovedId(id);
      });
    },
  };
}
