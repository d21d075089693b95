import { services } from '@/services';
import type { BlockKind } from '@/services/constants';
import type { BlockResult } from '@/services/http/path/blocks.records';
import type { BlockAnswer } from '@/services/http/path/blocks-attempt.records';
import type { CheckAttempt } from '@/services/http/path/checks.records';
import { sendAfter } from '@/shell/request-queue';
import { currentSession } from '@/shell/session-end';
import { answersOnTheirWay, attemptAfter } from '../check-requests';
import { isVerdictOn } from './verdict-match';

/** What a failed answer has brought to light: the section takes no answer any more. */
export type Closed = {
  /** The attempt as it stands now: more of it may have been done on another device. */
  attempt: CheckAttempt;
  /** Why the answer on screen may not count; null where it does. */
  missed: 'answered' | 'over' | null;
};

/** Sends the answers to one section. After a failure it asks what the gateway has: the first answer to arrive counts. */
export function createSectionSender(attemptId: string, key: string, onClosed: (closed: Closed) => void) {
  async function send(answer: BlockAnswer, kind: BlockKind, seconds: number): Promise<BlockResult> {
    const session = currentSession();
    try {
      return await services.checks.submit(attemptId, key, kind, answer, seconds);
    } catch (error) {
      const attempt = session === currentSession() ? await attemptAfter(error, attemptId) : null;
      if (!attempt || session !== currentSession()) throw error;

      const isOver = attempt.status !== 'open';
      const section = attempt.sections.find((candidate) => candidate.key === key);
      const counts = Boolean(section?.result && isVerdictOn(section.result, answer));
      if (section?.result && counts && !isOver) return section.result;
      if (section?.state === 'done') onClosed({ attempt, missed: counts ? null : 'answered' });
      else if (isOver) onClosed({ attempt, missed: 'over' });
      throw error;
    }
  }
  return (answer: BlockAnswer, kind: BlockKind, seconds: number) => {
    // It must not overtake one that the learner left on its way.
    const earlier = Promise.allSettled([answersOnTheirWay(attemptId).get(key)]);
    return sendAfter(earlier, () => send(answer, kind, seconds));
  };
}
