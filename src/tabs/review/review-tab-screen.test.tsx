/*
 * Opens the review tab with a prepared queue and checks what it offers, then lets the queue fail
 * and checks what is left. Each test sets its spy before opening the tab, because the queue is
 * loaded as soon as the screen appears.
 */
import { screen } from 'expo-router/testing-library';
import { i18n } from '@/core/i18n';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import { Empty, open } from '@/shell/testing/walk';
import { ReviewTabScreen } from './review-tab-screen';

const NONE = { words: 0, grammar: 0, sounds: 0, chars: 0 };
const openTab = () => open({ index: Empty, review: ReviewTabScreen }, '/review');

beforeAll(() => i18n.changeLanguage('en'));

// 0 minutes still read as 1 minute, and 2.5333 is cut to 2.5. The 10 cards are 3 + 2 + 1 + 4. A
// case names `chars` only when it is above 0, so its presence tells whether the tile must be
// there.
it.each([
  [{}, 0, /^Nothing is due yet/],
  [{ chars: 1 }, 0, 'Review 1 card · 1 minute'],
  [{ words: 3, grammar: 2, sounds: 1, chars: 4 }, 2.5333, 'Review 10 cards · 2.5 minutes'],
])('offers the review of %j', async (counts, minutes, text) => {
  const queue = { counts: { ...NONE, ...counts }, minutes, cards: [], relearn: [], weak: [] };
  jest.spyOn(services.reviewQueue, 'queue').mockResolvedValue(queue);
  await openTab();
  screen.getByText(text);
  expect(screen.queryByLabelText(/^Characters: /) !== null).toBe('chars' in counts);
});

it('keeps the library within reach when the queue fails', async () => {
  jest.spyOn(services.reviewQueue, 'queue').mockRejectedValue(new ServiceError('network'));
  await openTab();
  screen.getByRole('button', { name: 'Try again' });
  screen.getByRole('button', { name: /^Library/ });
});
