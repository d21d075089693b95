import { createContext, use } from 'react';

type BlockDraftContext = {
  /** The draft to resume, or null. It comes from the device: take from it only what has the expected type. */
  initial: unknown;
  /** Keeps the unfinished answer, also that of a second try, until it is accepted; null removes it. */
  save: (data: object | null) => void;
  /** Tells the host of work that no draft holds, and whether the gateway keeps it, as it does an open conversation. */
  noteKept: (isKept: boolean) => void;
};

/** Outside a host nothing is kept. */
export const BlockDraftProvider = createContext<BlockDraftContext>({
  initial: null,
  save: () => {},
  noteKept: () => {},
});

export const useBlockDraft = () => use(BlockDraftProvider);
