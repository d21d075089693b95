import { createListeners } from '@/core/listeners';

/** A text that nobody could read: it has no recording, and the device no voice for its language. */
type Voiceless = {
  readonly language: string;
  /** The learner has been told why nothing was heard. */
  readonly isTold: boolean;
};

/** Cards that play by themselves would otherwise say it again and again. */
const TOLD_FOR_MS = 60_000;

let latest: Voiceless | null = null;
let toldAt = Number.NEGATIVE_INFINITY;
const { subscribe, notify } = createListeners();

function change(next: Voiceless | null) {
  if (next === latest) return;
  latest = next;
  notify();
}

/** The latest text that stayed silent for want of a voice; null once another was heard, or failed for another reason. */
export const getVoiceless = () => latest;
export const subscribeVoiceless = subscribe;

export const noteVoiceless = (language: string) =>
  change({ language, isTold: performance.now() - toldAt < TOLD_FOR_MS });
export const forgetVoiceless = () => change(null);
export function noteTold() {
  if (!latest || latest.isTold) return;
  toldAt = performance.now();
  change({ ...latest, isTold: true });
}
