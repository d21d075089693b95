import type { SceneAct } from '../../constants';
import type { Take } from '../../device.types';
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

export type WordListQuery = {
  offset?: number;
  limit?: number;
  query?: string;
  tier?: number;
  /** Only expressions, and of these only a `group`'s. */
  expr?: boolean;
  group?: string;
  /** Only words of the extension branch. */
  ext?: boolean;
};

export type SceneTrack = 'video' | 'film' | 'native';

/** `score` is the act's, null when it has none; `wordIndex` the place reached among the scene's words. */
export type SceneProgressUpdate = { act?: SceneAct; score?: number | null; wordIndex?: number };

export type ReviewRating = 'again' | 'hard' | 'good' | 'easy';

export type WordReview = {
  wordId: string;
  rating: ReviewRating;
  /** The step or card that the answer was given in. */
  mode: string;
  /** ISO 8601. */
  at: string;
  /** "scene" for answers given in a scene. */
  origin?: string;
};

export type SayPart = 'word' | 'example' | 'frame' | 'recall' | 'natural';

/** `choice` is the concept id of the meaning that the learner chose for a word they say they know. */
export type SizeTestAnswer = { id: string; known: boolean; choice?: string };

export type VocabService = {
  today: () => Promise<VocabToday>;
  words: (status: WordStatus, query?: WordListQuery) => Promise<WordListPage>;
  word: (wordId: string) => Promise<VocabWordOne>;
  set: (setId: string) => Promise<VocabSet>;
  scenes: (track?: SceneTrack) => Promise<SceneListItem[]>;
  native: () => Promise<NativeOverview>;
  scene: (sceneId: string) => Promise<SceneDetail>;
  sceneProgress: (sceneId: string, update: SceneProgressUpdate) => Promise<SceneProgressRecord>;
  /** Answers for the first 100 words. */
  filmsForWords: (wordIds: readonly string[]) => Promise<FilmsForWords>;
  progress: () => Promise<VocabProgress>;
  /** `target`: the language of the words, when the answers were kept back and the learner may have changed it. */
  submitReviews: (
    reviews: readonly WordReview[],
    options?: { target?: string },
  ) => Promise<{ updated: number; dueToday: number }>;
  say: (wordId: string, part: SayPart, take: Take) => Promise<WordSayResult>;
  sizeTestStart: () => Promise<SizeTest>;
  sizeTestAnswer: (testId: string, answers: readonly SizeTestAnswer[]) => Promise<void>;
  sizeTestFinish: (testId: string) => Promise<SizeTestResult>;
  tierUpStatus: () => Promise<TierUpStatus>;
  tierUp: () => Promise<{ tier: number }>;
};

export function createHttpVocab({ api, form }: HttpContext): VocabService {
  return {
    today: () => api.get('/v1/vocab/today', vocabTodayResponse),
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
    word: async (wordId) => api.get(apiPath`/v1/vocab/words/${wordId}`, vocabWordOneResponse),
    set: async (setId) => api.get(apiPath`/v1/vocab/sets/${setId}`, vocabSetResponse),
    scenes: (track = 'video') =>
      api.get('/v1/vocab/scenes', scenesResponse, { query: { track: track === 'video' ? undefined : track } }),
    native: () => api.get('/v1/vocab/native', nativeResponse),
    scene: async (sceneId) => api.get(apiPath`/v1/vocab/scenes/${sceneId}`, sceneResponse),
    sceneProgress: async (sceneId, { act, score, wordIndex }) =>
      api.post(
        apiPath`/v1/vocab/scenes/${sceneId}/progress`,
        { ...(act && { act, score }), word_index: wordIndex },
        sceneProgress,
      ),
    filmsForWords: async (wordIds) => {
      if (wordIds.length === 0) return { films: [], words: Object.create(null) };
      // Written by hand: the commas between the ids stay plain.
      const ids = wordIds.slice(0, 100).map(escaped).join(',');
      return api.get(`/v1/vocab/films/words?ids=${ids}`, filmsForWordsResponse);
    },
    progress: () => api.get('/v1/vocab/progress', vocabProgressResponse),
    submitReviews: (reviews, options) => {
      const items = reviews.map(({ wordId, rating, mode, at, origin }) => ({
        word_id: wordId,
        rating,
        mode,
        at,
        ...(origin && { origin }),
      }));
      return api.post('/v1/vocab/reviews', { items }, reviewsResponse, { target: options?.target });
    },
    say: async (wordId, part, take) =>
      api.postForm('/v1/vocab/say', await form({ word_id: wordId, part }, take), vocabSayResponse),
    sizeTestStart: () => api.post('/v1/vocab/size-test/start', {}, sizeTestStartResponse),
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
