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

/** Of a finished lesson every word is reviewed, of any other only what was practised. */
export const reviewsOf = (state: VocabLessonState, at: string): WordReview[] =>
  state.words.flatMap(({ id }) => {
    const result = resultOf(state, id);
    if (!isPractised(result) && state.step !== 'summary') return [];
    return [{ wordId: id, rating: ratingOf(result), mode: modeOf(result), at }];
  });
