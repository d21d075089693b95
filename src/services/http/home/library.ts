/*
 * Builds the library calls on the shared HTTP client: a filtered list, one text by its id, and an
 * attempt that gives back a block result. Each call hands the client a response schema, so callers
 * get parsed records.
 */
import { type BlockResult, blockResultResponse } from '../path/blocks.records';
import type { AnswersByKey } from '../path/blocks-attempt.records';
import { activeSeconds } from '../path/path-shared';
import { apiPath } from '../transport/api-path';
import type { HttpContext } from '../transport/client.types';
import { type LibraryItem, type LibraryText, libraryItemResponse, libraryListResponse } from './library.records';

type LibraryFilter = { kind?: string; stage?: string };

export type LibraryService = {
  list: (filter?: LibraryFilter) => Promise<LibraryItem[]>;
  item: (itemId: string) => Promise<LibraryText>;
  submit: (itemId: string, answers: AnswersByKey, seconds: number) => Promise<BlockResult>;
};

export const createHttpLibrary = ({ api }: HttpContext): LibraryService => ({
  // The default lets callers omit the filter altogether, and `||` sends an empty string as
  // undefined too.
  list: ({ kind, stage } = {}) =>
    api.get('/v1/library', libraryListResponse, { query: { kind: kind || undefined, stage: stage || undefined } }),
  // Being async, this would turn an error thrown while the path is built into a rejected promise.
  item: async (itemId) => api.get(apiPath`/v1/library/${itemId}`, libraryItemResponse),
  submit: async (itemId, answers, seconds) =>
    api.post(
      apiPath`/v1/library/${itemId}/attempts`,
      { answers, active_s: activeSeconds(seconds) },
      blockResultResponse,
    ),
});
