import { getConfig } from '@/core/remote-config';

/** How far a pitch curve ends above (or below) the three values before its last. */
export function endingSlope(curve: readonly number[]): number {
  const last = curve.at(-1);
  const before = curve.slice(0, -1).slice(-3);
  if (last === undefined || before.length === 0) return 0;
  return last - before.reduce((sum, value) => sum + value, 0) / before.length;
}

const ENDINGS = ['falls', 'level', 'rises'] as const;

export function endingOf(curve: readonly number[]): (typeof ENDINGS)[number] {
  const slope = endingSlope(curve);
  if (Math.abs(slope) <= getConfig().prosodySlopeThreshold) return 'level';
  return slope > 0 ? 'rises' : 'falls';
}

type EndingVerdict = 'match' | 'learnerRises' | 'learnerFalls';

function compareEnding(model: readonly number[], learner: readonly number[]): EndingVerdict {
  const difference = ENDINGS.indexOf(endingOf(learner)) - ENDINGS.indexOf(endingOf(model));
  if (difference === 0) return 'match';
  return difference > 0 ? 'learnerRises' : 'learnerFalls';
}

/** The word that makes an English sentence a question at whose end the voice falls; null for any other sentence. */
export const questionWordOf = (sentence: string): string | null =>
  /^(who|whose|whom|what|which|where|when|why|how)\b.*\?$/i.exec(sentence.trim())?.[1] ?? null;

/** What to say about the two endings: the verdict's own text only where the reason in it is true. */
export function endingText(sentence: string, model: readonly number[], learner: readonly number[]) {
  const verdict = compareEnding(model, learner);
  if (verdict === 'match') return 'verdict.match';
  const areOpposite = endingOf(model) !== 'level' && endingOf(learner) !== 'level';
  const isQuestion = verdict === 'learnerFalls' || questionWordOf(sentence) !== null;
  return areOpposite && isQuestion ? (`verdict.${verdict}` as const) : 'differs';
}

/** "ba-NA-na": a word with its stressed syllable in capitals. */
export const stressPattern = (syllables: readonly string[], stressed: number) =>
  syllables.map((syllable, place) => (place === stressed ? syllable.toUpperCase() : syllable)).join('-');
