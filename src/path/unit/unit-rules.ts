import type { TFunction } from 'i18next';
import { nextBlock } from '@/blocks';
import type { PathUnit, PathUnitBlock } from '@/services/http/path/path.records';

export const requiredOf = (blocks: readonly PathUnitBlock[]) => blocks.filter(({ optional }) => !optional);

/** Submitted, but not passed. */
export const isTried = ({ state, score }: PathUnitBlock) => state === 'todo' && score !== null;

/** The block to do next. One that wasn't passed waits until the others are through, so that it holds nobody up. */
export const blockToDo = (blocks: readonly PathUnitBlock[]) =>
  nextBlock(blocks.filter((block) => !isTried(block))) ?? nextBlock(blocks);

/** Another unit that should come first is advice, here as on the map. */
export const isLocked = ({ state, lock }: PathUnit['unit']) => (lock ? lock.reason !== 'prereq' : state === 'locked');

export const titleOf = (t: TFunction, { title, kind }: PathUnitBlock) => title ?? t(`ui.blockKind.${kind}`);
