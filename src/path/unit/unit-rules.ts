import type { TFunction } from 'i18next';
import { nextBlock } from '@/blocks';
import type { PathUnitBlock } from '@/services/http/path/path.records';

export const requiredOf = (blocks: readonly PathUnitBlock[]) => blocks.filter(({ optional }) => !optional);

/** Submitted, but not passed. */
export const isTried = ({ state, score }: PathUnitBlock) => state === 'todo' && score !== null;

/** The block to do next. One that wasn't passed waits until the others are through, so that it holds nobody up. */
export const blockToDo = (blocks: readonly PathUnitBlock[]) =>
  nextBlock(blocks.filter((block) => !isTried(block))) ?? nextBlock(blocks);

export const titleOf = (t: TFunction, { title, kind }: PathUnitBlock) => title ?? t(`ui.blockKind.${kind}`);
