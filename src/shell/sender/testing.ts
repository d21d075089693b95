import { KEYS, storage } from '@/core/storage';
import { services } from '@/services';
import type { WordReview } from '@/services/http/vocabulary/vocab.types';
import { endLocalSession } from '../session-end';

/** A new learner, and a gateway that lists the reviews it took as "word rating mode". */
export function newLearner() {
  endLocalSession('left');
  storage.set(KEYS.account, 'ann');
  storage.set(KEYS.guideVoice, false);
  const taken: string[] = [];
  const take = async (reviews: readonly WordReview[]) => {
    taken.push(...reviews.map(({ wordId, rating, mode }) => `${wordId} ${rating} ${mode}`));
    return { updated: reviews.length, dueToday: 0 };
  };
  return { taken, take, post: jest.spyOn(services.vocab, 'submitReviews').mockReset().mockImplementation(take) };
}
