import type { ReviewRating, WordReview } from '@/services/http/vocabulary/vocab.types';
import { resultOf, type VocabLessonState, type WordResult } from './lesson-store';

const isPractised = ({ pickTries, sayLevel }: WordResult) => pickTries > 0 || sayLevel !== null;

export function ratingOf(result: WordResult): ReviewRating {
  if (!isPractised(result)) return 'again';
  const { pickTries, sayLevel, frameOk, frameFailed } = result;
  return pickTries > 1 || sayLevel !== 'good' || frameOk === false || frameFailed ? 'hard' : 'good';
}

/** The furthest step at which the learner managed the word. */
export function modeOf({ pickTries, sayLevel, frameOk }: WordResult) {
  if (frameOk) return 'frame';
  if (sayLevel === 'good' || sayLevel === 'near') return 'say';
  return pickTries > 0 ? 'pick' : 'card';
}

export const lessonReviews = (state: VocabLessonState, at: string): WordReview[] =>
  state.words.map(({ id }) => {
    const result = resultOf(state, id);
    return { wordId: id, rating: ratingOf(result), mode: modeOf(result), at };
  });

export const practicedReviews = (state: VocabLessonState, at: string): WordReview[] =>
  lessonReviews(state, at).filter(({ wordId }) => isPractised(resultOf(state, wordId)));
