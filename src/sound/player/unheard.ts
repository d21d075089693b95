import { createListeners } from '@/core/listeners';

/** A text that was asked for and stayed silent. */
type Unheard = {
  readonly language: string;
  /** It has no recording, and the device no voice for its language. */
  readonly lacksVoice: boolean;
};

/** The latest, until the learner has been told. */
let unheard: Unheard | null = null;
const { subscribe, notify } = createListeners();

export const getUnheard = () => unheard;
export const subscribeUnheard = subscribe;

export function noteUnheard(next: Unheard | null) {
  unheard = next;
  notify();
}
export const dismissUnheard = () => noteUnheard(null);
