import { useState } from 'react';
import type { WordReview } from '@/services/http/vocabulary/vocab.types';
import { answerTime, reviewSender } from '@/shell/sender/review-sender';

/** The words that the learner has made review cards of on this visit. */
export function useAddedWords() {
  const [added, setAdded] = useState<readonly string[]>([]);
  // The sender keeps a review that failed, and knows it again only as the same record.
  const [reviews] = useState(() => new Map<string, WordReview>());

  async function add(wordId: string) {
    // A word becomes a card with its first review; this rating makes it due at once.
    const review = reviews.get(wordId) ?? { wordId, rating: 'again', mode: 'card', at: answerTime() };
    reviews.set(wordId, review);
    await reviewSender.addCard(review);
    setAdded((before) => [...before, wordId]);
  }
  return { added, add };
}
