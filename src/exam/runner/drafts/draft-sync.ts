import { useEffect, useSyncExternalStore } from 'react';
import type { SectionExchange } from '../exchange/section-exchange';
import type { SectionDraft } from './exam-drafts';

/** Keeps the work of the section on the screen, here and at the gateway, for as long as it is shown. */
export function useSectionDraft(draft: SectionExchange): SectionExchange {
  useEffect(() => draft.open(), [draft]);
  return draft;
}

/** Redraws only when what `read` takes from the work changes. It must hand out a stored or a plain value. */
export function useDrafted<Value>(draft: SectionExchange, read: (work: SectionDraft) => Value): Value {
  return useSyncExternalStore(draft.subscribe, () => read(draft.latest()));
}
