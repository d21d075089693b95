/*
 * Walks through the library screen with the services spied on: reading aloud, answering and
 * submitting, and making a review card. Each test starts from a freshly opened item, and the tests
 * settle or reject the service calls to bring about late, failing and slow cases. The spies are
 * restored after each test.
 */
import { act, fireEvent, screen } from 'expo-router/testing-library';
import { i18n } from '@/core/i18n';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import { reviewSender } from '@/shell/sender/review-sender';
import { Empty, later, open, pass, press } from '@/shell/testing/walk';
import type { PlayEnd } from '@/sound/device.types';
import { LibraryItemScreen } from './library-item-screen';

beforeEach(async () => {
  // The tests find buttons by their English labels, so the language is set before the screen
  // opens.
  await i18n.changeLanguage('en');
  await open({ index: Empty, item: () => <LibraryItemScreen itemId="lib_bus_times" /> }, '/item');
});
afterEach(() => jest.restoreAllMocks());

it('leaves the mark of a new reading alone when the stopped one ends late', async () => {
  // The first playback waits for `first`, every later one for `second`, so the test decides which
  // run ends when.
  const [first, second] = [later<PlayEnd>(), later<PlayEnd>()];
  const play = jest
    .spyOn(services.audio, 'playSample')
    .mockReturnValueOnce(first.promise)
    .mockReturnValue(second.promise);
  // Reports progress through the callback that the given `playSample` call received, as the player
  // would.
  const reach = (call: number, position: number) => act(() => play.mock.calls[call]?.[1]?.onProgress?.(position));

  await press('Play');
  reach(0, 0);
  expect(screen.getByTestId('spoken')).toHaveTextContent('Good');
  await press('Stop');
  expect(screen.queryByTestId('spoken')).toBeNull();

  await press('Play');
  reach(1, 5);
  // The stopped run still reports 14 and then ends. Neither may touch the mark that the second run
  // set at 5, which lies in "morning.".
  reach(0, 14);
  await first.arrive('stopped');
  expect(screen.getByTestId('spoken')).toHaveTextContent('morning.');
  await second.arrive('ended');
  expect(screen.queryByTestId('spoken')).toBeNull();
  screen.getByRole('button', { name: 'Play' });
});

it('keeps the answers over a failure, and shows those that were graded', async () => {
  // Only the first call fails; the second goes through to the real method.
  const submit = jest.spyOn(services.library, 'submit').mockRejectedValueOnce(new ServiceError('server_error'));
  const type = (label: RegExp, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);
  type(/first bus/, '11 ');
  await press('Fifty dollars', 'radio');
  // Two spaces count as no answer, so the button stays disabled until "14" is typed.
  type(/door ___/, '  ');
  expect(screen.getByRole('button', { name: 'Submit' })).toBeDisabled();
  type(/door ___/, '14');
  await press('Submit');
  screen.getByText(/^Could not submit/);

  await press('Submit');
  // This tap comes while the answers are being sent and is dropped, so the radio selected at the
  // end is still "Fifty dollars". The "11 " goes out with its space, as only the check for
  // completeness trims.
  await press('Fifteen dollars', 'radio');
  await pass(1000);
  expect(submit.mock.lastCall?.[1]).toEqual({ 1: '11 ', 2: 'B', 3: '14' });
  screen.getByText('2/3 correct');
  // The learner has come from elsewhere, and goes back there.
  expect(screen.queryByText('Back to the library')).toBeNull();
  expect(screen.getByRole('radio', { name: 'Fifty dollars' })).toBeSelected();
});

it('makes a card of a word, also without a connection', async () => {
  const word = { id: 'w_city', text: 'city', ipa: null, meaning: 'thành phố', audioUrl: null };
  jest.spyOn(services.vocab, 'word').mockResolvedValue({ word } as Awaited<ReturnType<typeof services.vocab.word>>);
  // Every send fails, and the card still counts as added, because the sender holds on to the
  // review.
  const send = jest.spyOn(services.vocab, 'submitReviews').mockRejectedValue(new ServiceError('network'));
  await press('city', 'link');
  await pass(1000);
  await press('Add to review cards');
  await pass(10_000);
  screen.getByText('Added to your review cards');

  // Forgets the failed calls, so that the expectation sees only what the flush sends: the review
  // once, not twice.
  send.mockClear().mockResolvedValue({ updated: 1, dueToday: 1 });
  await act(() => reviewSender.flush());
  expect(send.mock.calls.flatMap(([reviews]) => reviews)).toMatchObject([
    { wordId: 'w_city', rating: 'again', mode: 'card' },
  ]);
});
