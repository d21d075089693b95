/*
 * Reduces a graded take to its worst level. No bad count and no words gives 'good'.
 */
import type { PronunciationResult } from '@/services/http/lab/pronunciation-result.records';

export type SayLevel = 'good' | 'near' | 'bad';

export function overallLevel({ badCount, words }: PronunciationResult): SayLevel {
  if (badCount > 0) return 'bad';
  return words.some(({ level }) => level === 'near') ? 'near' : 'good';
}
