import { useSyncExternalStore } from 'react';
import { createListeners } from '@/core/listeners';
import { onTargetChange } from '@/core/target';
import { onSessionEnd } from '@/shell/session-end';

export type WhyWrongInfo = {
  context: 'frame' | 'review' | 'grammar';
  /** What the gateway heard. */
  said: string | null;
  correct: readonly string[];
  /** The code of a mistake that is common with this word, such as "uncountable". */
  note?: string;
  /** A ready explanation. */
  hint?: string | null;
  word?: string;
};

let last: WhyWrongInfo | null = null;
const { subscribe, notify } = createListeners();

function set(info: WhyWrongInfo | null) {
  last = info;
  notify();
}

/** The last mistake that was explained. */
export const whyWrong = { get: () => last, set };

export const useWhyWrong = () => useSyncExternalStore(subscribe, whyWrong.get, whyWrong.get);

onSessionEnd(() => set(null));
onTargetChange(() => set(null));
