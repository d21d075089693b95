import { waitBriefly } from '@/core/wait';
import { services } from '@/services';
import type { VocabToday } from '@/services/http/vocabulary/vocab.records';
import { reviewSender } from '@/shell/sender/review-sender';
import { answeredCards, loadCards } from '../../review/load-cards';
import type { LessonPlan } from '../lesson-store';

export type LessonRequest = { set?: string; word?: string; tier?: string };

/** The cards that are due, on a day without new words. */
export type NothingToLearn = Pick<VocabToday, 'paused'> & { due: number };

/** What there is to learn: a lesson, or else reviews. */
export async function planLesson({
  set,
  word,
  tier = '',
}: LessonRequest): Promise<{ plan: LessonPlan } | NothingToLearn> {
  if (word) {
    const one = await services.vocab.word(word);
    const listTier = /^\d+$/.test(tier) ? Number(tier) : null;
    return { plan: { setId: null, title: null, words: [one.word], pool: one.pool, tier: listTier } };
  }

  // The gateway calls a word new until it has the review of it.
  await reviewSender.sendFirst();
  const answered = answeredCards();
  const day = await services.vocab.today();
  const nothing = async () => {
    const cards = await waitBriefly(loadCards().catch(() => null));
    return { paused: day.paused, due: cards?.queue.length ?? day.reviewsDue };
  };
  const setId = set || (day.newWords.length > 0 ? day.setId : null);
  if (!setId) return nothing();

  const { title, words: pool, scenarioId, tier: setTier } = await services.vocab.set(setId);
  const unmet = setId === day.setId ? day.newWords : pool.filter(({ stage }) => !stage);
  const words = unmet.filter(({ id }) => !answered.has(id));
  return words.length > 0 ? { plan: { setId, title, words, pool, scenarioId, tier: setTier } } : nothing();
}
