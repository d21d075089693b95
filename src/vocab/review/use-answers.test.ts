/*
 * Follows useAnswers through its whole life: open, unmounted, and after the learner's session has
 * ended. Its functions are taken once and used to the end, as a card does whose grade comes late.
 */
import { renderHook, waitFor } from '@testing-library/react-native';
import { services } from '@/services';
import type { VocabWord } from '@/services/http/vocabulary/vocab.records';
import { reviewSender } from '@/shell/sender/review-sender';
import { endLocalSession } from '@/shell/session-end';
import { useAnswers } from './use-answers';

const entry = (id: string) => ({ kind: 'say' as const, word: { id } as VocabWord });

it('counts the first answer of each card, also one that comes late, but none for the next learner', async () => {
  const submit = jest.spyOn(services.vocab, 'submitReviews').mockResolvedValue({ updated: 1, dueToday: 0 });
  const sent = () => submit.mock.calls.map(([batch]) => batch.map(({ wordId, rating }) => `${wordId} ${rating}`));
  const { result, unmount } = await renderHook(useAnswers);
  const { rate } = result.current;
  // Skipped while it was graded.
  const skipped = entry('fish');
  // Passing marks the card as answered, so the grade that follows is dropped.
  result.current.pass(skipped);
  rate(skipped)('again');

  const first = entry('tea');
  rate(first)('again');
  rate(first)('good');
  // While the screen is open, answers are only collected.
  expect(sent()).toEqual([]);

  await unmount();
  await reviewSender.flush();
  // The screen is gone, so this answer triggers its own sending and arrives as a second batch.
  rate(entry('milk'))('hard');
  await waitFor(() => expect(sent()).toEqual([['tea again'], ['milk hard']]));

  // The hook remembers the session it began in and refuses answers once another is current.
  await endLocalSession('left');
  const add = jest.spyOn(reviewSender, 'add');
  rate(entry('juice'))('good');
  expect(add).not.toHaveBeenCalled();
});
