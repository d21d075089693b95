import type { SceneAct } from '../../constants';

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
