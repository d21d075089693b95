import type { Href } from 'expo-router';
import type { BlockPosition } from '@/block-kit/contract';
import type { BlockResult } from '@/services/http/path/blocks.records';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { type ListedBlock, nextBlock } from '../session-progress';

/** Where a block stands in its unit. Optional blocks don't count, except the one that is open. */
export function placeOf(blocks: readonly ListedBlock[], blockId: string): { position: BlockPosition; done: number } {
  const counted = blocks.filter(({ id, optional }) => !optional || id === blockId);
  const index = counted.findIndex(({ id }) => id === blockId);
  const count = Math.max(1, counted.length);
  return {
    position: { index: Math.max(0, index), count },
    done: counted.filter(({ state }) => state === 'done').length / count,
  };
}

/** Where the learner goes from a block, with its result or, having skipped it, without. */
export function addressAfter(
  unitId: string,
  blocks: readonly ListedBlock[],
  blockId: string,
  result: Pick<BlockResult, 'unit'> | null,
): Href {
  const next = result?.unit.done ? null : nextBlock(blocks, blockId);
  return next ? PATH_ROUTES.block(unitId, next.id) : PATH_ROUTES.result(unitId);
}
