import { logFailure } from '@/services/diagnostics-log';
import type { ReviewRating, WordReview } from '@/services/http/vocabulary/vocab.types';
import type { SceneCloze, SceneDetail, SceneProgressRecord } from '@/services/http/vocabulary/vocab-scenes.records';
import { answerTime, reviewSender } from '@/shell/sender/review-sender';
import { clozeWordId, isDone } from '../acts';

/** The reviews of one visit to a scene. An act that is done again rates no word again. */
export function createVisitReviews(scene: SceneDetail) {
  const rated = new Set<string>();
  const missedWords = new Set<string>();
  // What an earlier visit couldn't send has not been added either.
  const given = reviewSender
    .unsent()
    .filter(({ origin, wordId }) => origin === 'scene' && scene.newWords.some(({ id }) => id === wordId));
  let hasMissed = false;

  const unrated = () => scene.newWords.map(({ id }) => id).filter((id) => !rated.has(id));

  function rate(wordIds: string[], rating: ReviewRating, mode: 'pick' | 'say'): WordReview[] {
    const at = answerTime();
    const reviews = wordIds.map((wordId) => ({ wordId, rating, mode, at, origin: 'scene' }));
    for (const id of wordIds) rated.add(id);
    given.push(...reviews);
    return reviews;
  }

  function sendAside(reviews: WordReview[]) {
    reviewSender.send(reviews).catch((error: unknown) => logFailure('scene.submit', error));
  }

  /** Succeeds once the gateway has all of the scene's reviews. */
  const send = () => reviewSender.send(given);

  return {
    send,
    /** The learner has passed the word's quick check. */
    known(wordId: string) {
      if (!rated.has(wordId)) sendAside(rate([wordId], 'easy', 'pick'));
    },
    /** The words act is over. */
    studied: () => sendAside(rate(unrated(), 'good', 'say')),
    /** The first pick for a gap was wrong. */
    missed(gap: SceneCloze, progress: SceneProgressRecord) {
      hasMissed = true;
      const wordId = clozeWordId(scene, gap);
      if (wordId === null || missedWords.has(wordId) || !isDone(progress, 'words')) return;
      missedWords.add(wordId);
      sendAside(rate([wordId], 'hard', 'pick'));
    },
    /** Rates the words where no words act has, and sends all that the gateway lacks. */
    sendRest(progress: SceneProgressRecord): Promise<void> {
      if (progress.done > 0 && !isDone(progress, 'words')) rate(unrated(), hasMissed ? 'hard' : 'good', 'say');
      return send();
    },
  };
}
