/*
 * Serves fixed vocabulary progress, grouped into core tiers, an exam tier and an extension, after
 * a short delay.
 */
import * as v from 'valibot';
import type { VocabBranchesService } from '../../http/vocabulary/vocab-branches';
import { vocabBranchesResponse } from '../../http/vocabulary/vocab-branches.records';
import { delay, type Latency } from '../delay';

/**
 * Written in the form the response schema takes in; only the exam tier has topics and a scale.
 */
const BRANCHES = {
  core: [
    { tier: 0, stage: 'foundation', title: 'Survival', learned: 241, total: 250 },
    { tier: 1, stage: 'foundation', title: 'Spoken core', learned: 371, total: 456 },
    { tier: 2, stage: 'core', title: 'Everyday', learned: 140, total: 880 },
  ],
  exam: [
    {
      tier: 3,
      stage: 'goal',
      title: 'Study and work',
      learned: 12,
      total: 220,
      topics: ['school', 'jobs', 'office'],
      scale_from: 5.5,
      scale_to: 6.5,
    },
  ],
  extension: { learned: 3, total: 64 },
};

export const createMockVocabBranches = ({ latencyMs = 250 }: Latency = {}): VocabBranchesService => ({
  async get() {
    await delay(latencyMs);
    // Parsing throws if the sample no longer fits the schema, so a mismatch shows at the first
    // call.
    return v.parse(vocabBranchesResponse, BRANCHES);
  },
});
