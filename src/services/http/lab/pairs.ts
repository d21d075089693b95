import type { Take } from '@/sound/device.types';
import type { HttpContext } from '../transport/client.types';
import { type PairWord, pairJudgementResponse } from './pairs.records';

export type PairsService = {
  /** Which word of the pair the take sounds like, when the learner was asked to say `word`. */
  judge: (pairId: string, word: PairWord, take: Take) => Promise<PairWord>;
};

export const createHttpPairs = ({ api, form }: HttpContext): PairsService => ({
  judge: async (pairId, word, take) =>
    api.postForm('/v1/pairs/judgements', await form({ pair_id: pairId, word }, take), pairJudgementResponse),
});
