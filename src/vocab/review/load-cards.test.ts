/*
 * Checks which cards a review still asks while answers wait on the device, and when the device's
 * own count replaces the gateway's. Answers are put into the real reviewSender, while the services
 * that would take them are made to fail or hang. The cards due come from the mock services, so the
 * expected ids and counts depend on that data.
 */
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import { refreshPathAccess } from '@/shell/navigation/path-access';
import { reviewSender } from '@/shell/sender/review-sender';
import { endLocalSession } from '@/shell/session-end';
import { cardsLeft, loadCards } from './load-cards';
import { cardId } from './rules/queue';

const at = '2026-11-21T08:00:00.000Z';
const dueIds = async () => (await loadCards()).queue.map(cardId);

/**
 * Mocking the access is not enough: it has to be fetched once before the path counts as open.
 */
async function openPath() {
  jest.spyOn(services.path, 'access').mockResolvedValue({ enabled: true });
  await refreshPathAccess();
}
// The sender is shared by the tests, and an answer left in it would hide a card from the next one.
afterEach(async () => {
  jest.restoreAllMocks();
  jest.useRealTimers();
  await endLocalSession('left');
});

it('asks no card again whose answer the gateway has not taken', async () => {
  await openPath();
  jest.spyOn(services.vocab, 'submitReviews').mockRejectedValue(new ServiceError('server_error'));
  jest.spyOn(services.reviewQueue, 'answer').mockRejectedValue(new ServiceError('network'));
  for (const wordId of ['w_milk', 'g_two_bags']) reviewSender.add({ wordId, rating: 'good', mode: 'say', at });
  reviewSender.addQueueAnswer({ cardId: 'g_mock_plural', kind: 'grammar', correct: true, score: null, at });
  await reviewSender.sendFirst();
  // Three of the seven due cards are gone, across words, conversation mistakes and path cards. The
  // comparison also fixes the order, with the path's cards last.
  expect(await dueIds()).toEqual(['w_check', 'c_how_much', 'g_mock_ordinal', 's_θ']);
});

it('does not wait for a sending that hangs, nor ask its card when it ends during the load', async () => {
  jest.useFakeTimers();
  let take = () => {};
  const taken = new Promise<{ updated: number; dueToday: number }>((resolve) => {
    take = () => resolve({ updated: 1, dueToday: 0 });
  });
  jest.spyOn(services.vocab, 'submitReviews').mockReturnValue(taken);
  reviewSender.add({ wordId: 'w_milk', rating: 'good', mode: 'pick', at });
  await Promise.all([reviewSender.sendFirst(), jest.advanceTimersByTimeAsync(2000)]);

  // The load notes the answered cards before the sending ends. Though the sender has let go of
  // w_milk by the time the queue is built, the noted set still leaves it out.
  const due = dueIds();
  take();
  await jest.advanceTimersByTimeAsync(1000);
  expect(reviewSender.unsent()).toEqual([]);
  expect(await due).not.toContain('w_milk');
});

it('counts the cards itself only while the gateway counts one that is answered', async () => {
  reviewSender.add({ wordId: 'w_not_due', rating: 'good', mode: 'say', at });
  // The unsent answer belongs to no due card, so nothing is left out and the gateway's counts
  // hold.
  expect(await cardsLeft()).toBeNull();
  reviewSender.add({ wordId: 'w_milk', rating: 'good', mode: 'say', at });
  // With the mistake from a conversation, which the gateway counts among the words too.
  const counts = { words: 3, grammar: 0, sounds: 0, chars: 0 };
  expect(await cardsLeft()).toEqual({ counts, expressions: 0, total: 3 });

  await openPath();
  jest.spyOn(services.reviewQueue, 'queue').mockRejectedValueOnce(new ServiceError('server_error'));
  // With the path open but its cards not loaded, a count would come out too low, so none is given.
  expect(await cardsLeft()).toBeNull();
});
