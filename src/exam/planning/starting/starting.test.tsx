/*
 * Walks the rules screen through a small in-memory set of routes, with a fresh mock exam service
 * behind it. The tests tap Start, Continue and Start over while the service fails, answers late or
 * answers after the screen was left. They judge by three things: the current route, the attempt id
 * on the page and whether a local draft still exists. Attempt ids count up from att-1, and the
 * tests name them literally.
 */
import { router, useLocalSearchParams } from 'expo-router';
import { act, screen } from 'expo-router/testing-library';
import { Text } from 'react-native';
import { i18n } from '@/core/i18n';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import type { ExamAttempt } from '@/services/http/exam/exam-attempt.records';
import { createMockExam } from '@/services/mock/exam/exam';
import { Empty, here, later, madeUp, open, pass, press } from '@/shell/testing/walk';
import { clearDrafts, hasLocalDraft, saveDraft } from '../../runner/drafts/exam-drafts';
import { ExamPretestScreen } from './pretest-screen';

/**
 * Shows the id from the route, so that a test can tell which attempt was opened.
 */
const Attempt = () => <Text>{useLocalSearchParams().id}</Text>;
const routes = {
  index: Empty,
  elsewhere: Empty,
  pretest: () => <ExamPretestScreen exam="ielts" item="mock.01" title="Mock" minutes={70} />,
  'exam/attempt': Attempt,
};

/** Slowly enough not to count as half of a double tap. */
async function tap(name: string) {
  await press(name);
  await pass(400);
}

beforeEach(async () => {
  await i18n.changeLanguage('en');
  // Replaces the methods on the shared service object, so each test starts with no attempts and
  // its first one is att-1 again.
  Object.assign(services.exam, createMockExam({ idPrefix: 'att', latencyMs: 0 }));
  // Drafts are kept apart from the mock exam, so a new mock alone would leave them for the next
  // test.
  clearDrafts('att-1', ['reading']);
});

it('offers a test under way, and opens it in place of the rules', async () => {
  const { id } = await services.exam.startAttempt('', 'mock.01');
  // One section handed in is enough to count as begun, which brings up the choice and its "1 of
  // 4".
  await services.exam.submitAnswers('', id, 'listening', {});
  await open(routes, '/pretest');
  await tap('Start');
  screen.getByText(/^1 of 4 sections submitted/);
  await tap('Continue');
  expect(here()).toBe('/exam/attempt');
  // Going back leads to the index and not to the rules, which shows that the attempt replaced
  // them.
  act(() => router.back());
  expect(here()).toBe('/');
});

it('discards the work on this device only once the gateway has started over', async () => {
  // Saved before the attempt exists. Start then creates att-1, and this draft alone makes it count
  // as started.
  saveDraft('att-1', 'reading', { answers: { 1: 'true' }, savedAt: new Date().toISOString() });
  await open(routes, '/pretest');
  await tap('Start');
  // Set after the first Start, so the one rejection falls on the restart.
  jest.spyOn(services.exam, 'startAttempt').mockRejectedValueOnce(new ServiceError('network'));
  await tap('Start over');
  screen.getByText(/^Could not load\. Check your network/);
  expect(hasLocalDraft('att-1', ['reading'])).toBe(true);
  // The choice is still on screen, because a failed restart puts back the state it was asked from.
  await tap('Start over');
  expect(hasLocalDraft('att-1', ['reading'])).toBe(false);
  expect(here()).toBe('/exam/attempt');
});

// Both rows look the same to the learner, a network error after Start over. Continue then asks the
// service again without restarting, and the id that comes back decides: att-1 keeps its draft,
// while att-2 differs from the offered attempt and so the draft of att-1 is cleared.
it.each([
  ['the old attempt where the request was lost', false, 'att-1'],
  ['the new attempt where only the answer was lost', true, 'att-2'],
])('after a failed start over, continues %s', async (_, hasArrived, id) => {
  saveDraft('att-1', 'reading', { answers: { 1: 'true' }, savedAt: new Date().toISOString() });
  await open(routes, '/pretest');
  await tap('Start');
  const { startAttempt } = services.exam;
  jest.spyOn(services.exam, 'startAttempt').mockImplementationOnce(async (...request) => {
    // The service has started over by the time the error is thrown, as when just the answer gets
    // lost.
    if (hasArrived) await startAttempt(...request);
    throw new ServiceError('network');
  });
  await tap('Start over');
  await tap('Continue');
  screen.getByText(id);
  expect(hasLocalDraft('att-1', ['reading'])).toBe(!hasArrived);
});

it('opens the new attempt although the screen was left while it started over', async () => {
  await services.exam.startAttempt('', 'mock.01');
  saveDraft('att-1', 'reading', { answers: { 1: 'true' }, savedAt: new Date().toISOString() });
  await open(routes, '/pretest');
  await tap('Start');
  const { startAttempt } = services.exam;
  const arrival = later<void>();
  // The restart doesn't reach the mock service before arrival.arrive(), so att-2 doesn't exist
  // until then.
  jest
    .spyOn(services.exam, 'startAttempt')
    .mockImplementationOnce((...request) => arrival.promise.then(() => startAttempt(...request)));
  await tap('Start over');
  act(() => router.back());
  act(() => router.push(madeUp('/pretest')));
  await pass(1000);
  await tap('Start');
  await arrival.arrive();
  screen.getByText('att-2');
});

it('opens nothing over another screen, and can be started again on return', async () => {
  const attempt = await services.exam.startAttempt('', 'mock.01');
  const answer = later<ExamAttempt>();
  jest.spyOn(services.exam, 'startAttempt').mockReturnValueOnce(answer.promise);
  await open(routes, '/pretest');
  await tap('Start');
  // The rules stay mounted below the pushed screen, so the late answer still finds its hook, which
  // goes back to idle instead of navigating.
  act(() => router.push(madeUp('/elsewhere')));
  await answer.arrive(attempt);
  expect(here()).toBe('/elsewhere');
  act(() => router.back());
  // The held answer was for one call. This one gets the mock's own, and an attempt without any
  // work opens with no choice.
  await tap('Start');
  expect(here()).toBe('/exam/attempt');
});
