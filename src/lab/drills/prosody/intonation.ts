import { getConfig } from '@/core/remote-config';

/** How far a pitch curve ends above (or below) the three values before its last. */
export function endingSlope(curve: readonly number[]): number {
  const last = curve.at(-1);
  const before = curve.slice(0, -1).slice(-3);
  if (last === undefined || before.length === 0) return 0;
  return last - before.reduce((sum, value) => sum + value, 0) / before.length;
}

/** 1 for a voice that rises at the end, -1 for one that falls, 0 for one that stays level. */
function directionOf(curve: readonly number[]): number {
  const slope = endingSlope(curve);
  return Math.abs(slope) > getConfig().prosodySlopeThreshold ? Math.sign(slope) : 0;
}

type EndingVerdict = 'match' | 'learnerRises' | 'learnerFalls';

export function compareEnding(model: readonly number[], learner: readonly number[]): EndingVerdict {
  const difference = directionOf(learner) - directionOf(model);
  if (difference === 0) return 'match';
  return difference > 0 ? 'learnerRises' : 'learnerFalls';
}

/** "ba-NA-na": a word with its stressed syllable in capitals. */
export const stressPattern = (syllables: readonly string[], stressed: number) =>
  syllables.map((syllable, place) => (place === stressed ? syllable.toUpperCase() : syllable)).join('-');
