import { clamp } from '@/core/numbers';
import { onSessionEnd } from '../session-end';

type LinkedFeature = 'game' | 'dictation' | 'scene';

type FeatureDone = { feature: LinkedFeature; ref: string | null; score: number | null; at: number };

let slot: FeatureDone | null = null;

/** Leaves word that a feature was finished, for the lesson that sent the learner there. */
export function reportFeatureDone(
  feature: LinkedFeature,
  score: number | null = null,
  ref: string | null = null,
  at = Date.now(),
) {
  slot = { feature, ref, score: score === null ? null : clamp(score, 0, 1), at };
}

/** Takes the word about this feature, if it was left since the learner set out; any other stays for its own asker. */
export function takeFeatureDone(feature: LinkedFeature, since: number, ref: string | null = null): FeatureDone | null {
  const done = slot;
  if (done === null || done.feature !== feature || done.at < since) return null;
  if (ref !== null && done.ref !== ref) return null;
  slot = null;
  return done;
}

export function resetFeatureDone() {
  slot = null;
}

onSessionEnd(resetFeatureDone);
