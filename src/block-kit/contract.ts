import type { BlockKind } from '@/services/constants';
import type { BlockResult, PathBlockOf } from '@/services/http/path/blocks.records';
import type { BlockAnswer } from '@/services/http/path/blocks-attempt.records';

/** The place of a block among those that its host plays, counted from 0. */
export type BlockPosition = { index: number; count: number };

/**
 * What a host gives the component of a block's kind. The host draws the page, the title and the skip link around it,
 * and hands the unfinished answer down through `useBlockDraft`.
 */
export type BlockKindProps<Kind extends BlockKind = BlockKind> = {
  unit: { id: string; title: string; stage: string };
  block: PathBlockOf<Kind>;
  position: BlockPosition;
  /** Sends the answer to be graded. It doesn't guard against a double tap: `useSubmit` does. */
  submit: (answer: BlockAnswer<Kind>) => Promise<BlockResult>;
  /** The learner goes on, with the result of the last answer that was accepted. */
  onDone: (result: BlockResult) => void;
  /** The learner asks to leave. The host asks back where something would be lost. */
  onExit: () => void;
  /** The first accepted answer closes the block, as in a check: offer neither a second try nor a rewrite. */
  isSingleTry: boolean;
};
