import { apiPath } from '../transport/api-path';
import { slowTimeoutMs } from '../transport/client';
import type { HttpContext } from '../transport/client.types';
import { type BlockResult, blockResultResponse } from './blocks.records';
import type { AnswersByKey } from './blocks-attempt.records';
import { activeSeconds } from './path-shared';
import { type PracticeSet, practiceSetResponse } from './practice-gen.records';

export type PracticeGenService = {
  /** A new set for that micro-skill, or for one of the gateway's choice. */
  next: (microSkill?: string) => Promise<PracticeSet>;
  submit: (setId: string, answers: AnswersByKey, seconds: number) => Promise<BlockResult>;
  /** Reports a faulty item: an exercise by its id, questions by that of their set. */
  report: (itemId: string, reason: string, note?: string) => Promise<void>;
};

export const createHttpPracticeGen = ({ api }: HttpContext): PracticeGenService => ({
  next: (microSkill) =>
    api.post('/v1/practice-gen/next', { micro_skill: microSkill || undefined }, practiceSetResponse, {
      timeoutMs: slowTimeoutMs(),
    }),
  submit: async (setId, answers, seconds) =>
    api.post(
      apiPath`/v1/practice-gen/sets/${setId}/attempts`,
      { answers, active_s: activeSeconds(seconds) },
      blockResultResponse,
    ),
  report: async (itemId, reason, note) =>
    api.post(apiPath`/v1/practice-gen/items/${itemId}/report`, { reason, note: note || undefined }, null),
});
