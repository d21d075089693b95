import { type ReactNode, useState } from 'react';
import { BlockDraftProvider } from '@/block-kit/draft-context';
import type { Attempt } from './attempt';

/** A block that is loaded again, as after a change of language, is drawn anew: it goes on from its newest draft. */
export function DraftOf({ attempt, children }: { attempt: Attempt; children: ReactNode }) {
  const [initial] = useState(attempt.draft);
  const { save, noteKept } = attempt;
  return <BlockDraftProvider value={{ initial, save, noteKept }}>{children}</BlockDraftProvider>;
}
