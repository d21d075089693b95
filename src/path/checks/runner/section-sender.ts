import { services } from '@/services';
import type { BlockKind } from '@/services/constants';
import { leavesDoubt } from '@/services/errors';
import type { BlockResult } from '@/services/http/path/blocks.records';
import type { BlockAnswer } from '@/services/http/path/blocks-attempt.records';
import type { CheckAttempt } from '@/services/http/path/checks.records';
import { currentSession } from '@/shell/session-end';
import { attemptAfter } from '../check-requests';

/** What a failed answer has brought to light: the section takes no answer any more. */
export type Closed = {
  /** The attempt as it stands now: more of it may have been done on another device. */
  attempt: CheckAttempt;
  /** Why the answer on screen may not count; null where it does. */
  missed: 'answered' | 'over' | null;
};

/** The time on a typed word grows with every try, and makes it no other answer. */
const contentOf = (answer: BlockAnswer) => JSON.stringify(answer, (name, value) => (name === 'ms' ? undefined : value));

/** Sends the answers to one section. After a failure it asks what the gateway has: the first answer to arrive counts. */
export function createSectionSender(attemptId: string, key: string, onClosed: (closed: Closed) => void) {
  const session = currentSession();
  const inDoubt = new Set<string>();

  return async (answer: BlockAnswer, kind: BlockKind, seconds: number): Promise<BlockResult> => {
    try {
      return await services.checks.submit(attemptId, key, kind, answer, seconds);
    } catch (error) {
      const sent = contentOf(answer);
      if (leavesDoubt(error)) inDoubt.add(sent);
      const attempt = session === currentSession() ? await attemptAfter(error, attemptId) : null;
      if (!attempt || session !== currentSession()) throw error;

      const isOver = attempt.status !== 'open';
      const section = attempt.sections.find((candidate) => candidate.key === key);
      if (section?.state === 'done') {
        // The verdict on one answer must not be shown beside another.
        const isThisAnswer = inDoubt.size === 1 && inDoubt.has(sent);
        if (isThisAnswer && section.result && !isOver) return section.result;
        onClosed({ attempt, missed: isThisAnswer ? null : 'answered' });
      } else if (isOver) onClosed({ attempt, missed: 'over' });
      throw error;
    }
  };
}
