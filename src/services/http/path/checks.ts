/*
 * Takes a learner through a check. `next` tells which checks are due, and `start` gives an attempt
 * whose id the later calls need. `submit` then sends the answer to one section in the same wire
 * form as a block's attempt, and `finish` asks for the attempt to be ended.
 */
import type { BlockKind } from '../../constants';
import { apiPath } from '../transport/api-path';
import { slowTimeoutMs } from '../transport/client';
import type { HttpContext } from '../transport/client.types';
import { type BlockResult, blockResultResponse } from './blocks.records';
import { attemptBody, type BlockAnswer } from './blocks-attempt.records';
import { type CheckAttempt, type CheckKind, checkAttemptResponse } from './checks.records';
import { type PathChecks, pathChecks } from './path.records';

export type ChecksService = {
  next: () => Promise<PathChecks>;
  /** Begins a check of that topic or stage, or resumes the open one unless `restart`. A periodic check has no `ref`. */
  start: (kind: CheckKind, ref: string | null, restart?: boolean) => Promise<CheckAttempt>;
  get: (attemptId: string) => Promise<CheckAttempt>;
  /**
   * Gives the verdict on this one section and not the attempt, so use `get` or `finish` to read
   * the attempt again.
   */
  submit: <Kind extends BlockKind>(
    attemptId: string,
    sectionKey: string,
    kind: Kind,
    answer: BlockAnswer<Kind>,
    seconds: number,
  ) => Promise<BlockResult>;
  finish: (attemptId: string) => Promise<CheckAttempt>;
};

export const createHttpChecks = ({ api }: HttpContext): ChecksService => ({
  next: () => api.get('/v1/path/checks/next', pathChecks),
  // `restart` is in the body even when the caller leaves it out; it is then false, which resumes
  // an open check.
  start: (kind, ref, restart = false) => api.post('/v1/path/checks', { kind, ref, restart }, checkAttemptResponse),
  get: async (attemptId) => api.get(apiPath`/v1/path/checks/${attemptId}`, checkAttemptResponse),
  submit: async (attemptId, sectionKey, kind, answer, seconds) =>
    api.post(
      apiPath`/v1/path/checks/${attemptId}/sections/${sectionKey}/answers`,
      attemptBody(kind, answer, seconds),
      blockResultResponse,
      { timeoutMs: slowTimeoutMs() },
    ),
  // The id in the path is all that is needed, so the body is an empty object. It gets the slow
  // timeout, as `submit` does.
  finish: async (attemptId) =>
    api.post(apiPath`/v1/path/checks/${attemptId}/finish`, {}, checkAttemptResponse, { timeoutMs: slowTimeoutMs() }),
});
