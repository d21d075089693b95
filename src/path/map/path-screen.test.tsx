/*
 * Walks through the path screen as a learner would, with the services mocked and the other routes
 * left empty. Before each test the window is narrow and the overview has two topics, of which `a`
 * holds the current unit and `b` waits for it. Tests then replace single answers, and often leave
 * the screen and return, since coming back is what refreshes its data.
 */
import { router } from 'expo-router';
import { act, fireEvent, screen } from 'expo-router/testing-library';
import { i18n } from '@/core/i18n';
import { KEYS, storage } from '@/core/storage';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import { reviewSender } from '@/shell/sender/review-sender';
import { endLocalSession } from '@/shell/session-end';
import { Empty, fullAddress, later, open, pass, press } from '@/shell/testing/walk';
import { reportRootWidth } from '@/ui/layout/window-class';
import { overviewOf, planOf, stageOfWire, topicOfWire } from '../testing/records';
import { PathScreen } from './path-screen';

const openPath = () =>
  open(
    { index: Empty, 'path/index': PathScreen, 'path/check': Empty, 'path/today': Empty, 'path/stage/[id]': Empty },
    '/path',
  );
const shows = (text: string | RegExp) => screen.queryByText(text) !== null;
const offline = new ServiceError('network');
/**
 * The check is pushed over the path, so the path screen stays mounted beneath and its own state
 * has to survive. The return brings the focus that triggers the refresh.
 */
async function leaveAndReturn() {
  act(() => router.push('/path/check'));
  await pass(100);
  act(() => router.back());
  await pass(1000);
}

beforeEach(async () => {
  await i18n.changeLanguage('en');
  endLocalSession('left');
  reportRootWidth(390);
  // The lock names unit `a1`, from which the caption "Best after Unit a1" is made.
  const prereq = { state: 'locked', lock: { reason: 'prereq', params: { unit: 'a1' } } };
  // `b` is listed first but has order 2, so the answer doesn't arrive in the order of the map.
  const topics = [topicOfWire('b', [prereq], { order: 2 }), topicOfWire('a', ['current'])];
  jest.spyOn(services.path, 'overview').mockResolvedValue(overviewOf({ topics }));
});
afterEach(() => jest.restoreAllMocks());

it('shows the lessons without the plan of the day and without the films, and the films again once they are back, to stay', async () => {
  storage.set(KEYS.pathMode, 'films');
  jest.spyOn(services.path, 'today').mockRejectedValue(offline);
  // Only the first call fails; a jest spy hands later calls on to the real method, which brings
  // the films back.
  jest.spyOn(services.vocab, 'scenes').mockRejectedValueOnce(offline);
  await openPath();
  expect([shows('Unit a1'), shows('Film')]).toEqual([true, false]);
  screen.getByText("Today's session didn't load.");
  jest.mocked(services.path.today).mockResolvedValue(planOf([]));
  await press('Try again');
  screen.getByText(/^Today ·/);
  await leaveAndReturn();
  screen.getByRole('tab', { name: 'Film', selected: true });
  expect(shows('Unit a1')).toBe(false);
  // A refresh that fails must not take away the films that are already on the screen.
  jest.mocked(services.vocab.scenes).mockRejectedValueOnce(offline);
  await leaveAndReturn();
  screen.getByRole('tab', { name: 'Film', selected: true });
});

it('can be loaded again after a while, when the gateway doesn’t answer', async () => {
  // The first request is left pending rather than rejected, so the retry has to come from the
  // waiting time alone. The second call gets the answer set up before each test.
  jest.mocked(services.path.overview).mockReturnValueOnce(later<never>().promise);
  await openPath();
  await pass(10_000);
  await press('Try again');
  screen.getByText('Unit a1');
});

it('leads into an exam stage, which has no topics', async () => {
  const stages = [stageOfWire({ id: 'top', exam_branch: true })];
  jest.spyOn(services.path, 'overview').mockResolvedValue(overviewOf({ stage: 'top', stages, topics: [] }));
  await openPath();
  // The stage isn't available yet, but its link still has to lead to the stage's screen.
  await press('Open this stage. Coming soon');
  expect(fullAddress()).toBe('/path/stage/top');
});

it('sends the reviews that wait on the device before it asks for the plan', async () => {
  const plan = jest.spyOn(services.path, 'today').mockResolvedValue(planOf([{ kind: 'review' }]));
  // The finished plan is put in place only once the reviews have been sent, 100 ms later. A plan
  // asked for any earlier would still show the review as open, and the last expectation would
  // fail.
  jest.spyOn(services.vocab, 'submitReviews').mockImplementation(async () => {
    await new Promise((done) => setTimeout(done, 100));
    plan.mockResolvedValue(planOf([{ kind: 'review', state: 'done' }]));
    return { updated: 1, dueToday: 0 };
  });
  reviewSender.keep([{ wordId: 'tea', rating: 'good', mode: 'say', at: '2026-01-01T00:00:00.000Z' }]);
  await openPath();
  screen.getByRole('button', { name: /Today's session is done$/, disabled: true });
});

// Each row is spread into arguments, so `wrapUp` is empty in the first run and holds one block in
// the second.
it.each([[], [{ kind: 'wrapup' }]])('leads from a finished day to its summary', async (...wrapUp) => {
  const review = { kind: 'review', state: 'done', reason: { code: 'due_reviews', params: { count: 0 } } };
  const plan = planOf([review, ...wrapUp], { summary: { minutes_by_skill: {} } });
  jest.spyOn(services.path, 'today').mockResolvedValue(plan);
  await openPath();
  // A review that is done with a count of 0 must not be announced as "review 0 cards".
  expect(screen.queryByLabelText(/review 0 cards/)).toBeNull();
  fireEvent.press(screen.getByText("Today's session is done · Session summary"));
  await pass(0);
  expect(fullAddress()).toBe('/path/today');
});

it('keeps one topic open, also over a return', async () => {
  await openPath();
  // Opening `b` closes `a`, whose unit therefore has to be gone after the return as well.
  await press('Topic b. Not open yet · 0/1 lesson');
  await leaveAndReturn();
  expect([shows('Unit a1'), shows('Best after Unit a1')]).toEqual([false, true]);
  // This label has no state in it: it belongs to the heading of the opened topic, and pressing it
  // closes the lane. With no lane left, no topic check is shown either.
  await press('Topic b · 0/1 lesson');
  expect(shows('Topic check')).toBe(false);
});

it('opens the next topic once the opened one is finished', async () => {
  await openPath();
  // Closing `a` and opening it again makes it the learner's own choice. It still has to give way
  // once `a` is finished and `b` becomes the topic in focus.
  await press('Topic a. 0/1 lesson in this topic');
  await press('Topic a. In progress · 0/1 lesson');
  const topics = [topicOfWire('a', ['done']), topicOfWire('b', ['current'], { order: 2 })];
  jest.mocked(services.path.overview).mockResolvedValue(overviewOf({ topics }));
  await leaveAndReturn();
  expect([shows('Unit a1'), shows('Unit b1')]).toEqual([false, true]);
});

it('shows a topic beside the list in a wide window', async () => {
  reportRootWidth(1000);
  await openPath();
  screen.getByRole('button', { name: /^Topic a/, selected: true });
  await press('Topic b. Not open yet · 0/1 lesson');
  // Beside the list the lane can't be collapsed, so its heading is a header and not a button.
  screen.getByRole('header', { name: 'Topic b · 0/1 lesson' });
});

it('offers the check that is due at each return, and after "Later" the next one', async () => {
  // Both topics have a check due, but the first answer holds none, so nothing is offered until the
  // first return.
  const topics = ['a', 'b'].map((topic) => ({ topic, state: 'due' }));
  const next = jest.spyOn(services.checks, 'next').mockResolvedValue(overviewOf().checks);
  await openPath();
  expect(shows('Later')).toBe(false);
  next.mockResolvedValue(overviewOf({ checks: { topics } }).checks);
  await leaveAndReturn();
  await press('Later');
  expect(shows('Later')).toBe(false);
  await leaveAndReturn();
  // "Later" put off the check of `a`, so the next return offers the one of `b`, as the address
  // shows.
  fireEvent.press(screen.getByLabelText('Start'));
  await pass(0);
  expect(fullAddress()).toBe('/path/check?kind=topic&ref=b');
});

it('draws only the first rows of a long lane', async () => {
  jest
    .mocked(services.path.overview)
    .mockResolvedValue(overviewOf({ topics: [topicOfWire('a', Array(200).fill('open'))] }));
  await openPath();
  // The list mounts rows as they come near the view; far fewer than the 200 units may be rendered.
  expect(screen.getAllByText(/^Unit a/).length).toBeLessThan(20);
});
