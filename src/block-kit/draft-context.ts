import { createContext, use } from 'react';

type BlockDraftContext = {
  /** The draft to resume, or null. It comes from the device: take from it only what has the expected type. */
  initial: unknown;
  /** Keeps the unfinished answer; null removes it. Once an answer was accepted, nothing is stored any more. */
  save: (data: object | null) => void;
  /**
   * Tells the host of work that no draft holds, such as a second try, so that it asks before the learner leaves.
   * Saving a draft tells it too.
   */
  noteEntry: () => void;
};

/** Outside a host nothing is kept. */
export const BlockDraftProvider = createContext<BlockDraftContext>({
  initial: null,
  save: () => {},
  noteEntry: () => {},
});

export const useBlockDraft = () => use(BlockDraftProvider);
