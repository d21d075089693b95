/*
 * Tests the review when data comes late or not at all. The first two tests hold back the path's
 * cards and watch how the screen starts and grows. The others open a single card and check where
 * its options come from when the pool is slow or can't be loaded. Promises made with later settle
 * when the test says so, and pass moves the clock.
 */
import { screen } from 'expo-router/testing-library';
import { i18n } from '@/core/i18n';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import type { ReviewQueue } from '@/services/http/vocabulary/review-queue.records';
import type { VocabToday } from '@/services/http/vocabulary/vocab.records';
import { refreshPathAccess } from '@/shell/navigation/path-access';
import { newLearner } from '@/shell/sender/testing';
import { Empty, later, open, pass, press } from '@/shell/testing/walk';
import { wordOf } from '../lesson/testing';
import { ExprCard } from './cards/expression/expr-card';
import { ListenCard } from './cards/listen-card';
import { ReviewScreen } from './review-screen';

/**
 * Builds an expression such as "give up", whose example contains the particle, so that the card
 * has something to blank out.
 */
const phrasal = (particle: string) =>
  wordOf(`give ${particle}`, {
    examples: [`Don’t give ${particle} now.`],
    expr: { group: 'phrasal', register: 'neutral', level: 1, particle },
  });
/**
 * Neither is given a particle here. They can stand beside a whole expression as wrong options, but
 * not fill a gap for a particle.
 */
const session = ['milk', 'juice'].map((id) => wordOf(id));
const onAnswer = jest.fn();
const Particle = () => (
  <ExprCard
    header={null}
    onNext={jest.fn()}
    mode="particle"
    word={phrasal('up')}
    session={session}
    onAnswer={onAnswer}
  />
);

// Loaded before the first screen opens: from then on the clock stands still by itself.
let today: VocabToday;
/**
 * The path's real mock reply, fetched before the tests replace the queue call, so that they can
 * deliver it later.
 */
let sample: ReviewQueue;
beforeAll(async () => {
  [today, sample] = await Promise.all([services.vocab.today(), services.reviewQueue.queue()]);
});
beforeEach(async () => {
  newLearner();
  await i18n.changeLanguage('en');
  jest.spyOn(services.path, 'access').mockResolvedValue({ enabled: true });
  await refreshPathAccess();
});
afterEach(() => jest.restoreAllMocks());

it('begins without the cards of the path, and asks them at the end when they come', async () => {
  const queue = later<ReviewQueue>();
  jest.spyOn(services.reviewQueue, 'queue').mockReturnValue(queue.promise);
  await open({ index: Empty, review: ReviewScreen }, '/review');
  // No card is shown at once, as the screen first gives the path's cards a short time to arrive.
  expect(screen.queryByText(/card 1/)).toBeNull();
  await pass(2000);
  const card = () => screen.getAllByRole('header').map((heading) => heading.props.children);
  // Remembers the headings, to prove that the late cards don't replace the one the learner is
  // looking at.
  const first = card();
  screen.getByText('Review · card 1/4');
  await queue.arrive(sample);
  // The three cards of the path have joined the four of the day.
  screen.getByText('Review · card 1/7');
  expect(card()).toEqual(first);
});

it('calls a review neither empty nor incomplete while its only cards may still come', async () => {
  // With both lists empty, the path's cards are the only ones that this review could have.
  jest.spyOn(services.vocab, 'today').mockResolvedValue({ ...today, reviewWords: [], grammarReviews: [] });
  const queue = later<ReviewQueue>();
  jest.spyOn(services.reviewQueue, 'queue').mockReturnValue(queue.promise);
  await open({ index: Empty, review: ReviewScreen }, '/review');
  await pass(2000);
  screen.getByRole('button', { name: 'Done' });
  // While the queue is pending, neither message would be true yet, so the screen offers no more
  // than a way out.
  expect(screen.queryByText(/No cards are due|could not be loaded/)).toBeNull();
  await queue.arrive(sample);
  screen.getByText(/card 1/);
});

it('asks for the missing particle, however late the others come', async () => {
  const answer = later<Awaited<ReturnType<typeof services.vocab.word>>>();
  jest.spyOn(services.vocab, 'word').mockReturnValue(answer.promise);
  await open({ index: Empty, card: Particle }, '/card');
  await pass(8000);
  // Eight seconds on there are still no options: the card waits for the pool rather than switching
  // to the session's words.
  expect(screen.queryByRole('radio')).toBeNull();
  await answer.arrive({ word: phrasal('up'), pool: [phrasal('in')] });
  screen.getByText('Fill in the missing particle');
  await press('in');
  // The missing particle is "up", so picking "in" from the loaded pool is a wrong answer.
  expect(onAnswer).toHaveBeenCalledWith('again');
});

it('takes the words of the session when those of an expression can’t be loaded, without asking again', async () => {
  const word = jest.spyOn(services.vocab, 'word').mockRejectedValue(new ServiceError('network'));
  await open({ index: Empty, card: Particle }, '/card');
  // Without a pool there are no other particles, so the choice is between whole expressions, and
  // the right one is the expression itself.
  await press('GIVE UP', 'radio');
  expect(onAnswer).toHaveBeenCalledWith('good');
  expect(word).toHaveBeenCalledTimes(1);
});

it('says why a word that is alone in its review has nothing to choose from', async () => {
  jest.spyOn(services.vocab, 'word').mockRejectedValue(new ServiceError('network'));
  // An empty session and a failed load leave nothing beside the word, so the error reaches the
  // screen instead of a lone option.
  const card = () => (
    <ListenCard header={null} onNext={jest.fn()} word={phrasal('up')} session={[]} onAnswer={onAnswer} />
  );
  await open({ index: Empty, card }, '/card');
  screen.getByText(i18n.t('common.loadFailed'));
});
