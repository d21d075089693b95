import { type BlockResult, blockResultResponse } from '../path/blocks.records';
import type { GrammarAnswer } from '../path/blocks-attempt.records';
import { activeSeconds } from '../path/path-shared';
import { apiPath } from '../transport/api-path';
import type { HttpContext } from '../transport/client.types';
import {
  type ReviewAnswers,
  type ReviewQueue,
  reviewAnswersResponse,
  reviewQueueResponse,
} from './review-queue.records';
import type { QueueAnswer } from './review-queue.types';

export type ReviewQueueService = {
  queue: () => Promise<ReviewQueue>;
  /** `target`: the language that was learnt when the answers were given, when they were kept back. */
  answer: (items: readonly QueueAnswer[], options?: { target?: string }) => Promise<ReviewAnswers>;
  relearn: (pointId: string, answer: GrammarAnswer, seconds: number) => Promise<BlockResult>;
};

export const createHttpReviewQueue = ({ api }: HttpContext): ReviewQueueService => ({
  queue: () => api.get('/v1/review/queue', reviewQueueResponse),
  answer: (items, options) =>
    api.post(
      '/v1/review/answers',
      {
        items: items.map(({ cardId, kind, correct, score = null, at }) => ({
          card_id: cardId,
          kind,
          correct,
          score,
          at,
        })),
      },
      reviewAnswersResponse,
      { target: options?.target },
    ),
  relearn: async (pointId, { exercises, spoke, text }, seconds) =>
    api.post(
      apiPath`/v1/review/relearn/${pointId}`,
      { exercises, spoke, text, active_s: activeSeconds(seconds) },
      blockResultResponse,
    ),
});
