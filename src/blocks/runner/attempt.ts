import { activeNow } from '@/core/active-time';
import { isSameAnswer } from '@/core/same-answer';
import type { BlockKind } from '@/services/constants';
import type { BlockResult } from '@/services/http/path/blocks.records';
import type { BlockAnswer } from '@/services/http/path/blocks-attempt.records';
import { holdDraft, scopeInTarget } from '@/shell/drafts';
import { currentSession } from '@/shell/session-end';
import { createUnderWay } from '@/shell/under-way';

/** An essay takes a while to grade, and the learner may leave meanwhile. `draft`: what stood in the block then. */
const answersUnderWay = createUnderWay<BlockResult, { answer: BlockAnswer; draft: unknown }>();

/** The answers that were sent to blocks and haven't been graded yet, by the key of the block. */
export const sentAnswers = (scope: string) => answersUnderWay.answersOf(`${scope}.`);

/**
 * What leaving now would cost: nothing, an answer that a draft keeps, the feedback to one that was sent, or an answer
 * that nothing keeps.
 */
type Stake = 'nothing' | 'kept' | 'feedback' | 'lost';

type AttemptSetup<Kind extends BlockKind> = {
  /** Together they name the draft. */
  scope: string;
  key: string;
  send: (answer: BlockAnswer<Kind>, kind: Kind, seconds: number) => Promise<BlockResult>;
  /** Not called once the session has ended. */
  onAccepted?: (result: BlockResult) => void;
};

/**
 * One visit to a block: its clock, its draft and what was sent. It outlasts the screen, so that an answer which is
 * saved or accepted while the block closes still counts, but never the session.
 */
export function createAttempt<Kind extends BlockKind>({ scope, key, send, onAccepted }: AttemptSetup<Kind>) {
  const session = currentSession();
  const address = `${scope}.${key}`;
  let left = answersUnderWay.find(address);
  left?.answer.catch(() => {
    left = undefined;
  });
  const draft = holdDraft(scopeInTarget(scope), key);
  let startedAt = activeNow();
  let isSubmitted = false;
  let isToBeResumed = draft.stored !== null;
  /** Null until there is work that no draft holds. */
  let isKeptElsewhere: boolean | null = null;

  /** The answer that an earlier visit left on its way isn't sent again: a second attempt would count too. */
  function sendOrJoin(answer: BlockAnswer<Kind>, kind: Kind, seconds: number): Promise<BlockResult> {
    const earlier = left;
    left = undefined;
    if (earlier && isSameAnswer(earlier.content.answer, answer)) return earlier.answer;
    return answersUnderWay.keep(address, send(answer, kind, seconds), { answer, draft: draft.current() });
  }

  /** What stands here was sent: by this visit, or by an earlier one and is unchanged since. */
  const isSent = () =>
    left
      ? draft.current() !== null && isSameAnswer(draft.current(), left.content.draft)
      : answersUnderWay.find(address) !== undefined;

  return {
    /** An earlier visit has left a draft, and the learner hasn't said yet whether to go on from it. */
    isToBeResumed: () => isToBeResumed,
    /** The unfinished answer as it stands now, also when the device didn't take it. */
    draft: draft.current,
    /** Answers the question whether to resume. The time spent on it doesn't count. */
    begin(mode: 'resume' | 'fresh') {
      if (mode === 'fresh') draft.save(null);
      isToBeResumed = false;
      startedAt = activeNow();
    },
    save: draft.save,
    noteKept(isKept: boolean) {
      isKeptElsewhere = isKept;
    },
    async submit(kind: Kind, answer: BlockAnswer<Kind>) {
      const seconds = (activeNow() - startedAt) / 1000;
      const result = await sendOrJoin(answer, kind, seconds);
      isSubmitted = true;
      // While a slow answer was on its way, the learner may have opened the block again and written on.
      draft.finish();
      if (session === currentSession()) onAccepted?.(result);
      return result;
    },
    isSubmitted: () => isSubmitted,
    /** Another visit, as from a film above this one, has gone on with the block or handed it in. */
    isOutdated: () => !(isSubmitted && draft.current() === null) && !draft.isOwn(),
    /** The learner has entered or said something that they haven't sent. */
    isUnfinished: () => (draft.current() !== null || isKeptElsewhere !== null) && !isSent(),
    stake(): Stake {
      if (isSent()) return 'feedback';
      if (isKeptElsewhere || (isSubmitted && draft.current() === null)) return 'nothing';
      return draft.isKept() ? 'kept' : 'lost';
    },
  };
}

export type Attempt = Omit<ReturnType<typeof createAttempt>, 'submit'>;
