import { useRef, useState } from 'react';
import { services } from '@/services';
import { confirmed } from '@/services/confirmed';
import { logFailure } from '@/services/diagnostics-log';
import { errorCodeOf, ServiceError } from '@/services/errors';
import type { NewRealScore, RealScore, RealScoreList } from '@/services/http/exam/exam-planning.records';
import { currentSession } from '@/shell/session-end';
import { useAction } from '@/shell/use-action';

/** A warning's `reason` is the gateway's code for a refusal. */
export type LogNotice = { kind: 'saved' } | { kind: 'warning'; reason: string } | null;

const contentOf = ({ variant, takenOn, bands, overall }: NewRealScore) =>
  JSON.stringify([variant, takenOn, overall, Object.entries(bands).sort()]);

const idsOf = (scores: readonly RealScore[]) => scores.map(({ id }) => id);

function warningOf(failure: unknown): LogNotice {
  const reason = failure instanceof ServiceError ? failure.params['reason'] : undefined;
  return { kind: 'warning', reason: typeof reason === 'string' ? reason : 'other' };
}

/** Adds to and removes from the list of real scores. `refresh` has the shown list loaded again. */
export function useScoreLog(exam: string, list: RealScoreList, refresh: () => void) {
  const saving = useAction();
  const [isSaved, setSaved] = useState(false);
  const [unremovedId, setUnremovedId] = useState<string | null>(null);
  /** The ids that the list had when a save failed; null while none has. */
  const idsAtFailure = useRef<readonly string[] | null>(null);

  /** It may be only the answer that was lost, and then a second try would log the test twice. */
  async function hasArrived(score: NewRealScore): Promise<boolean> {
    const known = idsAtFailure.current;
    if (!known) return false;
    const { scores } = await services.exam.realScores(exam);
    const added = scores.filter(({ id }) => !known.includes(id));
    const isThere = added.some((other) => contentOf(other) === contentOf(score));
    if (!isThere && idsOf(scores).join() !== idsOf(list.scores).join()) refresh();
    return isThere;
  }

  async function send(score: NewRealScore) {
    const session = currentSession();
    if ((await hasArrived(score)) || session !== currentSession()) return;
    await services.exam.addRealScore(exam, score).catch(async (failure: unknown) => {
      idsAtFailure.current = idsAtFailure.current ?? idsOf(list.scores);
      if (!(await hasArrived(score).catch(() => false))) throw failure;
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
      if (!(await saving.run('exam.realScore.add', () => send(score)))) return false;
      setSaved(true);
      idsAtFailure.current = null;
      refresh();
      return true;
    },
    remove(id: string) {
      setUnremovedId(null);
      const isGone = async () => !idsOf((await services.exam.realScores(exam)).scores).includes(id);
      confirmed(services.exam.removeRealScore(exam, id), isGone).then(refresh, (failure: unknown) => {
        // Gone already: an earlier try got through.
        if (errorCodeOf(failure) === 'not_found') return refresh();
        logFailure('exam.realScore.remove', failure);
        setUnremovedId(id);
      });
    },
  };
}
