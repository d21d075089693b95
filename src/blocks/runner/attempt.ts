import { services } from '@/services';
import type { PathBlock } from '@/services/http/path/blocks.records';
import type { BlockAnswer } from '@/services/http/path/blocks-attempt.records';
import { currentSession } from '@/shell/session-end';
import { clearDraft, readDraft, writeDraft } from '../kit/drafts';
import { recordBlockResult } from '../session-progress';

/** What leaving now would cost: nothing, an answer that a draft keeps, or one that nothing keeps. */
type Stake = 'nothing' | 'kept' | 'lost';

/**
 * One visit to a block: its clock, its draft and what was sent. It outlasts the screen, so that an answer which is
 * saved or accepted while the block closes still counts, but never the session.
 */
export function createAttempt(unitId: string, blockId: string) {
  const session = currentSession();
  const storedDraft = readDraft(unitId, blockId);
  let ownDraft = storedDraft;
  let startedAt = Date.now();
  let isSubmitted = false;
  let hasNewEntry = false;
  let isDraftOnDevice = true;

  return {
    storedDraft,
    /** Answers the question whether to resume. The time spent on it doesn't count. */
    begin(mode: 'resume' | 'fresh') {
      if (mode === 'fresh') clearDraft(unitId, blockId);
      startedAt = Date.now();
    },
    save(data: object | null) {
      hasNewEntry = data !== null;
      if (isSubmitted || session !== currentSession()) return;
      isDraftOnDevice = writeDraft(unitId, blockId, data);
      if (isDraftOnDevice) ownDraft = data;
    },
    noteEntry() {
      hasNewEntry = true;
    },
    async submit(block: PathBlock, answer: BlockAnswer) {
      const seconds = (Date.now() - startedAt) / 1000;
      const result = await services.blocks.submit(unitId, block.id, block.kind, answer, seconds);
      isSubmitted = true;
      hasNewEntry = false;
      if (session === currentSession()) {
        // While a slow answer was on its way, the learner may have opened the block again and written on.
        if (JSON.stringify(readDraft(unitId, blockId)) === JSON.stringify(ownDraft)) clearDraft(unitId, blockId);
        recordBlockResult(unitId, block.id, result);
      }
      return result;
    },
    stake(): Stake {
      if (isSubmitted) return hasNewEntry ? 'lost' : 'nothing';
      return isDraftOnDevice && readDraft(unitId, blockId) !== null ? 'kept' : 'lost';
    },
  };
}

export type Attempt = ReturnType<typeof createAttempt>;
