import { clearDraft, readDraft, writeDraft } from '@/block-kit/drafts';
import { activeNow } from '@/core/active-time';
import { isSameAnswer } from '@/core/same-answer';
import type { BlockKind } from '@/services/constants';
import type { BlockResult } from '@/services/http/path/blocks.records';
import type { BlockAnswer } from '@/services/http/path/blocks-attempt.records';
import { currentSession } from '@/shell/session-end';
import { createUnderWay } from '@/shell/under-way';

/** An essay takes a while to grade, and the learner may leave meanwhile. */
const answersUnderWay = createUnderWay<BlockResult, BlockAnswer>();

/** The answers that were sent to blocks and haven't been graded yet, by the key of the block. */
export const sentAnswers = (scope: string) => answersUnderWay.answersOf(`${scope}.`);

/** What leaving now would cost: nothing, an answer that a draft keeps, or one that nothing keeps. */
type Stake = 'nothing' | 'kept' | 'lost';

type AttemptSetup = {
  /** Together they name the draft. */
  scope: string;
  key: string;
  send: (answer: BlockAnswer, kind: BlockKind, seconds: number) => Promise<BlockResult>;
  /** Not called once the session has ended. */
  onAccepted?: (result: BlockResult) => void;
};

/**
 * One visit to a block: its clock, its draft and what was sent. It outlasts the screen, so that an answer which is
 * saved or accepted while the block closes still counts, but never the session.
 */
export function createAttempt({ scope, key, send, onAccepted }: AttemptSetup) {
  const session = currentSession();
  const address = `${scope}.${key}`;
  let left = answersUnderWay.find(address);
  left?.answer.catch(() => {
    left = undefined;
  });
  const storedDraft = readDraft(scope, key);
  let ownDraft = storedDraft;
  let newestDraft = storedDraft;
  let startedAt = activeNow();
  let isSubmitted = false;
  let hasNewEntry = false;
  let isDraftOnDevice = true;

  /** The answer that an earlier visit left on its way isn't sent again: a second attempt would count too. */
  function sendOrJoin(answer: BlockAnswer, kind: BlockKind, seconds: number): Promise<BlockResult> {
    const earlier = left;
    left = undefined;
    if (earlier && isSameAnswer(earlier.content, answer)) return earlier.answer;
    return answersUnderWay.keep(address, send(answer, kind, seconds), answer);
  }

  const isDraftOwn = () => isSameAnswer(readDraft(scope, key), ownDraft);

  return {
    storedDraft,
    /** The unfinished answer as it stands now, also when the device didn't take it. */
    draft: () => (isSubmitted ? null : newestDraft),
    /** Answers the question whether to resume. The time spent on it doesn't count. */
    begin(mode: 'resume' | 'fresh') {
      if (mode === 'fresh') {
        clearDraft(scope, key);
        ownDraft = null;
        newestDraft = null;
      }
      startedAt = activeNow();
    },
    save(data: object | null) {
      hasNewEntry = data !== null;
      newestDraft = data;
      if (isSubmitted || session !== currentSession()) return;
      isDraftOnDevice = writeDraft(scope, key, data);
      ownDraft = data;
    },
    noteEntry() {
      hasNewEntry = true;
    },
    async submit(kind: BlockKind, answer: BlockAnswer) {
      const seconds = (activeNow() - startedAt) / 1000;
      const result = await sendOrJoin(answer, kind, seconds);
      isSubmitted = true;
      hasNewEntry = false;
      if (session === currentSession()) {
        // While a slow answer was on its way, the learner may have opened the block again and written on.
        if (isDraftOwn()) clearDraft(scope, key);
        onAccepted?.(result);
      }
      return result;
    },
    isSubmitted: () => isSubmitted,
    /** Another visit, as from a film above this one, has gone on with the block or handed it in. */
    isOutdated: () => !isSubmitted && !isDraftOwn(),
    stake(): Stake {
      if (isSubmitted) return hasNewEntry ? 'lost' : 'nothing';
      return isDraftOnDevice && readDraft(scope, key) !== null ? 'kept' : 'lost';
    },
  };
}

export type Attempt = ReturnType<typeof createAttempt>;
