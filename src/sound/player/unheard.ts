import { createListeners } from '@/core/listeners';

/** A text that was asked for, and that this device has no voice to read. */
type Unheard = {
  readonly language: string;
  /** There is a recording, which didn't load. */
  readonly isRecorded: boolean;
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
