import { services } from '@/services';
import type { VocabToday } from '@/services/http/vocabulary/vocab.records';
import { reviewSender } from '../../sender/review-sender';
import type { LessonPlan } from '../lesson-store';

export type LessonRequest = { set?: string; word?: string; tier?: string };

/** What there is to learn: a lesson, or else the day that has nothing new. */
export async function planLesson({
  set,
  word,
  tier = '',
}: LessonRequest): Promise<{ plan: LessonPlan } | { day: VocabToday }> {
  if (word) {
    const one = await services.vocab.word(word);
    const listTier = /^\d+$/.test(tier) ? Number(tier) : null;
    return { plan: { setId: null, title: null, words: [one.word], pool: one.pool, tier: listTier } };
  }

  // Words that were learnt without a connection would come back as new ones.
  await reviewSender.flush();
  const day = await services.vocab.today();
  const setId = set || (day.newWords.length > 0 ? day.setId : null);
  if (!setId) return { day };

  const { title, words: pool, scenarioId, tier: setTier } = await services.vocab.set(setId);
  const words = setId === day.setId ? day.newWords : pool.filter(({ stage }) => !stage);
  return words.length > 0 ? { plan: { setId, title, words, pool, scenarioId, tier: setTier } } : { day };
}
