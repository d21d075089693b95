/*
 * Turns calls on grammar points into gateway requests and hands each answer to its response
 * schema, so that callers get checked records. Ids go into paths through `apiPath`. A recording is
 * first wrapped by `takeOfFile` and made into a form.
 */
import { apiPath } from '../transport/api-path';
import type { HttpContext } from '../transport/client.types';
import type { AnswersByKey } from './blocks-attempt.records';
import {
  checkResponse,
  type GrammarCheck,
  type GrammarPoint,
  type GrammarPointItem,
  pointResponse,
  pointsResponse,
  type SpokenFrame,
  speakResponse,
} from './grammar.records';
import { takeOfFile } from './path-shared';

export type GrammarService = {
  points: () => Promise<GrammarPointItem[]>;
  point: (pointId: string) => Promise<GrammarPoint>;
  /** Checks the answers given, by exercise id; one alone will do. */
  check: (pointId: string, exercises: AnswersByKey) => Promise<GrammarCheck>;
  /** Grades a recorded sentence against the frame at that position of the point's `speak`. */
  speak: (pointId: string, frameIndex: number, uri: string | null) => Promise<SpokenFrame>;
};

export const createHttpGrammar = ({ api, form }: HttpContext): GrammarService => ({
  points: () => api.get('/v1/grammar/points', pointsResponse),
  // Async so that an error thrown while the path is built reaches the caller as a rejected
  // promise, not as a synchronous throw.
  point: async (pointId) => api.get(apiPath`/v1/grammar/points/${pointId}`, pointResponse),
  check: async (pointId, exercises) =>
    api.post(apiPath`/v1/grammar/points/${pointId}/check`, { exercises }, checkResponse),
  // The form is awaited before `postForm` is called: if it can't be built, the call rejects and
  // nothing is posted.
  speak: async (pointId, frameIndex, uri) =>
    api.postForm(
      apiPath`/v1/grammar/points/${pointId}/speak`,
      await form({ frame_index: frameIndex }, takeOfFile(uri)),
      speakResponse,
    ),
});
