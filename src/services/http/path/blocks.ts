/*
 * Loads a path block and submits attempts at it. `attemptBody` puts the answer into wire form, and
 * the schemas check what comes back.
 */
import type { BlockKind } from '../../constants';
import { apiPath } from '../transport/api-path';
import { slowTimeoutMs } from '../transport/client';
import type { HttpContext } from '../transport/client.types';
import { type BlockResult, blockResponse, blockResultResponse, type PathBlock } from './blocks.records';
import { attemptBody, type BlockAnswer } from './blocks-attempt.records';

export type BlocksService = {
  get: (unitId: string, blockId: string) => Promise<PathBlock>;
  /**
   * `Kind` ties the answer to the block: 'speak' takes only a `sessionId`.
   */
  submit: <Kind extends BlockKind>(
    unitId: string,
    blockId: string,
    kind: Kind,
    answer: BlockAnswer<Kind>,
    seconds: number,
  ) => Promise<BlockResult>;
};

export const createHttpBlocks = ({ api }: HttpContext): BlocksService => ({
  get: async (unitId, blockId) => api.get(apiPath`/v1/path/blocks/${unitId}/${blockId}`, blockResponse),
  // Being async, it turns an error thrown while the path or body is built into a rejected promise.
  // The timeout is worked out anew for each attempt.
  submit: async (unitId, blockId, kind, answer, seconds) =>
    api.post(
      apiPath`/v1/path/blocks/${unitId}/${blockId}/attempts`,
      attemptBody(kind, answer, seconds),
      blockResultResponse,
      { timeoutMs: slowTimeoutMs() },
    ),
});
