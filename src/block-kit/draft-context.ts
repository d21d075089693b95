import { createContext, use } from 'react';

type BlockDraftContext = {
  /** The draft to resume, or null. It comes from the device: take from it only what has the expected type. */
  initial: unknown;
  /** Keeps the unfinished answer, also that of a second try, until it is accepted; null removes it. */
  save: (data: object | null) => void;
  /** Tells the host that the gateway keeps the work, as it does a conversation: leaving costs nothing. */
  noteKept: () => void;
};

/** Outside a host nothing is kept. */
export const BlockDraftProvider = createContext<BlockDraftContext>({
  initial: null,
  save: () => {},
  noteKept: () => {},
});

export const useBlockDraft = () => use(BlockDraftProvider);
