import { storage } from '@/core/storage';
import { getTarget } from '@/core/target';
import { leavesDoubt } from '@/services/errors';
import type { Attempt } from './attempt';

/**
 * The answer to a block that wasn't done yet, when its result got lost on the way. If the lesson lists the block as
 * done later on, that answer has arrived, and its draft is no work in progress.
 */
export function lostAnswer(unitId: string, blockId: string, { draft }: Pick<Attempt, 'draft'>) {
  const key = `blocks.lost.${getTarget()}.${unitId}.${blockId}`;
  return {
    note(error: unknown) {
      if (leavesDoubt(error)) storage.set(key, JSON.stringify(draft()));
    },
    /** Whether the draft is still what was sent. */
    isDraft: () => draft() !== null && storage.getText(key) === JSON.stringify(draft()),
  };
}
