/*
 * Turns calls of the vocabulary service into HTTP requests and reads the answers through the
 * response schemas. Arguments become a query, a JSON body or a form with snake-case keys, and
 * optional values that are not set are left out. Ids placed in a path go through `apiPath`, which
 * escapes them. The service keeps no state of its own: it works only through the `api` and `form`
 * of the context it is given.
 */
import type { Take } from '@/sound/device.types';
import { apiPath, escaped } from '../transport/api-path';
import type { HttpContext } from '../transport/client.types';
import {
  type NativeOverview,
  nativeResponse,
  reviewsResponse,
  type SizeTest,
  type SizeTestResult,
  sizeTestFinishResponse,
  sizeTestStartResponse,
  type TierUpStatus,
  tierUpApplyResponse,
  tierUpResponse,
  type VocabProgress,
  type VocabSet,
  type VocabToday,
  type VocabWordOne,
  vocabProgressResponse,
  vocabSayResponse,
  vocabSetResponse,
  vocabTodayResponse,
  vocabWordOneResponse,
  vocabWordsResponse,
  type WordListPage,
  type WordSayResult,
  type WordStatus,
} from './vocab.records';
import type {
  SayPart,
  SceneProgressUpdate,
  SceneTrack,
  SizeTestAnswer,
  WordListQuery,
  WordReview,
} from './vocab.types';
import {
  type FilmsForWords,
  filmsForWordsResponse,
  type SceneDetail,
  type SceneListItem,
  type SceneProgressRecord,
  sceneProgress,
  sceneResponse,
  scenesResponse,
} from './vocab-scenes.records';

/**
 * `submitReviews` and `tierUp` can resolve to undefined, so callers must allow for an answer
 * without content.
 */
export type VocabService = {
  today: () => Promise<VocabToday>;
  words: (status: WordStatus, query?: WordListQuery) => Promise<WordListPage>;
  word: (wordId: string) => Promise<VocabWordOne>;
  set: (setId: string) => Promise<VocabSet>;
  scenes: (track?: SceneTrack) => Promise<SceneListItem[]>;
  native: () => Promise<NativeOverview>;
  scene: (sceneId: string) => Promise<SceneDetail>;
  sceneProgress: (
    sceneId: string,
    update: SceneProgressUpdate,
    options?: { target?: string },
  ) => Promise<SceneProgressRecord>;
  /** Answers for the first 100 words. */
  filmsForWords: (wordIds: readonly string[]) => Promise<FilmsForWords>;
  progress: () => Promise<VocabProgress>;
  /** `target`: the language of the words, when the answers were kept back and the learner may have changed it. */
  submitReviews: (
    reviews: readonly WordReview[],
    options?: { target?: string },
  ) => Promise<{ updated: number; dueToday: number } | undefined>;
  say: (wordId: string, part: SayPart, take: Take) => Promise<WordSayResult>;
  sizeTestStart: () => Promise<SizeTest>;
  sizeTestAnswer: (testId: string, answers: readonly SizeTestAnswer[]) => Promise<void>;
  sizeTestFinish: (testId: string) => Promise<SizeTestResult>;
  tierUpStatus: () => Promise<TierUpStatus>;
  tierUp: () => Promise<{ tier: number } | undefined>;
};

export function createHttpVocab({ api, form }: HttpContext): VocabService {
  return {
    today: () => api.get('/v1/vocab/today', vocabTodayResponse),
    // An undefined value leaves its key out of the query, which is why the flags are 1 or
    // undefined and never 0. `group` is sent only along with `expr`. `tier` is passed on untested,
    // so that tier 0 is not lost.
    words: (status, { offset = 0, limit = 50, query = '', tier, expr, group, ext } = {}) =>
      api.get('/v1/vocab/words', vocabWordsResponse, {
        query: {
          status,
          offset,
          limit,
          q: query.trim() || undefined,
          tier,
          expr: expr ? 1 : undefined,
          group: (expr && group) || undefined,
          ext: ext ? 1 : undefined,
        },
      }),
    // Async although nothing is awaited: if `apiPath` refuses the id, the caller gets a rejected
    // promise and not an exception thrown at the call. The other methods that put an id in the
    // path do the same.
    word: async (wordId) => api.get(apiPath`/v1/vocab/words/${wordId}`, vocabWordOneResponse),
    set: async (setId) => api.get(apiPath`/v1/vocab/sets/${setId}`, vocabSetResponse),
    scenes: (track = 'video') =>
      api.get('/v1/vocab/scenes', scenesResponse, { query: { track: track === 'video' ? undefined : track } }),
    native: () => api.get('/v1/vocab/native', nativeResponse),
    scene: async (sceneId) => api.get(apiPath`/v1/vocab/scenes/${sceneId}`, sceneResponse),
    // Without an act, `act && …` spreads nothing, so the score goes too. With an act, a score of 0
    // or null is still sent.
    sceneProgress: async (sceneId, { act, score, wordIndex }, options) =>
      api.post(
        apiPath`/v1/vocab/scenes/${sceneId}/progress`,
        { ...(act && { act, score }), word_index: wordIndex },
        sceneProgress,
        { target: options?.target },
      ),
    filmsForWords: async (wordIds) => {
      // The object has no prototype, so looking up an id such as "constructor" finds nothing
      // inherited.
      if (wordIds.length === 0) return { films: [], words: Object.create(null) };
      // Written by hand: the commas between the ids stay plain.
      const ids = wordIds.slice(0, 100).map(escaped).join(',');
      return api.get(`/v1/vocab/films/words?ids=${ids}`, filmsForWordsResponse);
    },
    progress: () => api.get('/v1/vocab/progress', vocabProgressResponse),
    submitReviews: (reviews, options) => {
      // An empty origin counts as none, and its key is left out.
      const items = reviews.map(({ wordId, rating, mode, at, origin }) => ({
        word_id: wordId,
        rating,
        mode,
        at,
        ...(origin && { origin }),
      }));
      // The target must come from the caller when reviews were kept back, or words of one language
      // could be sent under another.
      return api.post('/v1/vocab/reviews', { items }, reviewsResponse, { target: options?.target });
    },
    // The form has to be built from the take before the request can start, hence the inner await.
    say: async (wordId, part, take) =>
      api.postForm('/v1/vocab/say', await form({ word_id: wordId, part }, take), vocabSayResponse),
    sizeTestStart: () => api.post('/v1/vocab/size-test/start', {}, sizeTestStartResponse),
    // The null in place of a schema means that no record is read from the answer. A choice goes
    // out only for a word marked as known.
    sizeTestAnswer: (testId, answers) =>
      api.post(
        '/v1/vocab/size-test/answer',
        {
          test_id: testId,
          answers: answers.map(({ id, known, choice }) => (known && choice ? { id, known, choice } : { id, known })),
        },
        null,
      ),
    sizeTestFinish: (testId) => api.post('/v1/vocab/size-test/finish', { test_id: testId }, sizeTestFinishResponse),
    tierUpStatus: () => api.get('/v1/vocab/tier-up', tierUpResponse),
    tierUp: () => api.post('/v1/vocab/tier-up', {}, tierUpApplyResponse),
  };
}
