/*
 * Turns the graded sounds of a word into one line of advice: named mistakes first, joined in
 * spoken order, else the lowest score.
 */
import type { TFunction } from 'i18next';
import type { PronunciationPhoneme, PronunciationWord } from '@/services/http/lab/pronunciation-result.records';

/**
 * A substitution without `saidIpa` matches no branch and gives null, as there is no sound to
 * quote.
 */
function describeError(t: TFunction, { error, ipa, saidIpa }: PronunciationPhoneme, isLast: boolean): string | null {
  if (error === 'substitution' && saidIpa) return t('lab.fix.substitution', { said: saidIpa, ipa });
  if (error === 'deletion') return t(isLast ? 'lab.fix.deletionFinal' : 'lab.fix.deletion', { ipa });
  return error === 'insertion' ? t('lab.fix.insertion', { ipa }) : null;
}

/** What was wrong with a graded word, or its weakest sound where the engine names no mistake. */
export function describeFix(t: TFunction, { phonemes }: Pick<PronunciationWord, 'phonemes'>): string {
  // Null becomes an empty list, which flatMap drops.
  const errors = phonemes.flatMap((phoneme, place) => describeError(t, phoneme, place === phonemes.length - 1) ?? []);
  if (errors.length > 0) return errors.join(t('lab.fix.and'));
  const [first, ...others] = phonemes;
  if (!first) return t('lab.fix.weakWord');
  // Strictly less keeps the earlier sound on a tie: scores 80, 40, 40 pick the second.
  const weakest = others.reduce((worst, phoneme) => (phoneme.score < worst.score ? phoneme : worst), first);
  return t('lab.fix.weak', { ipa: weakest.ipa });
}
