/*
 * Answers which word of a pair was heard, getting the hard pairs wrong once per mock instance.
 */
import type { PairsService } from '../../http/lab/pairs';
import { delay, type Latency } from '../delay';
import { HARD_PAIR_IDS } from './pronunciation-data';

export function createMockPairs({ latencyMs = 500 }: Latency = {}): PairsService {
  const judged = new Set<string>();
  return {
    async judge(pairId, word) {
      await delay(latencyMs);
      // Memory is by pair, not by word: after 'm3' was misheard as either word, both are heard
      // right.
      const misheard = HARD_PAIR_IDS.has(pairId) && !judged.has(pairId);
      judged.add(pairId);
      if (!misheard) return word;
      return word === 'a' ? 'b' : 'a';
    },
  };
}
