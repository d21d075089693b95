/*
 * Holds the learner's starting progress and the conditions for the next tier as fixed numbers that
 * have to agree with each other.
 */
import type { TierUpStatus, VocabProgress } from '../../../http/vocabulary/vocab.records';
import { SAMPLE_DAY } from './entry';

/**
 * Nothing is learned or under review yet, so every published word counts as new.
 */
const untouched = (id: string, words: number, published: number) => ({
  id,
  words,
  published,
  learned: 0,
  reviewing: 0,
  new: published,
});

/**
 * In each tier, learned, reviewing and new add up to published: 46 + 25 + 256 = 327.
 * `estimateSize` takes the first tier whose `words` exceeds the estimate, so the tiers must stay
 * in ascending order.
 */
export const VOCAB_PROGRESS: VocabProgress = {
  tier: 0,
  unit: 'word',
  tiers: [
    { id: 'V0', words: 250, published: 327, learned: 46, reviewing: 25, new: 256 },
    untouched('V1', 720, 282),
    untouched('V2', 2500, 478),
    untouched('V3', 5000, 0),
  ],
  learned: 46,
  reviewing: 25,
  dueToday: 4,
  sizeEst: 310,
  testedAt: SAMPLE_DAY,
  coverage: 62,
  tierUpReady: true,
  sizeTest: true,
};

/**
 * Each `ok` is written out, not computed: 8 of 10 gives 0.8, which just meets the need.
 */
export const TIER_UP: TierUpStatus = {
  tier: 0,
  next: 1,
  ready: true,
  provisional: true,
  size: { value: 260, need: 200, ok: true },
  listening: { correct: 8, total: 10, score: 0.8, need: 0.8, ok: true, testedAt: SAMPLE_DAY },
  used: { value: 142, need: 50, ok: true },
  canDo: ['orderFood', 'askDirections', 'shopping', 'bookTable'],
};
