/*
 * Follows practised words from the lesson store through the review sender to a fake gateway, and
 * checks that they arrive once, in their last state and under the right language. The tests start
 * a lesson, record answers, then leave, replace, submit or end it, and read what the gateway took.
 * Timers are fake, so a delayed reply comes only when a test moves the clock on.
 */
import * as v from 'valibot';
import { storage } from '@/core/storage';
import { setTarget } from '@/core/target';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import type { WordReview } from '@/services/http/vocabulary/vocab.types';
import { createOutbox } from '@/shell/sender/outbox';
import { reviewSender } from '@/shell/sender/review-sender';
import { newLearner } from '@/shell/sender/testing';
import { dropSession, endLocalSession } from '@/shell/session-end';
import { endLesson, leaveLesson, startLesson, submitLesson } from './lesson-sending';
import { lesson } from './lesson-store';
import { wordOf } from './testing';

let gateway: ReturnType<typeof newLearner>;
beforeEach(() => {
  jest.useFakeTimers();
  gateway = newLearner();
});

/** Of two words, the first is picked. */
function begin(first: string) {
  // The word 'unseen' gets no answer here, so a test can tell whether untouched words are sent.
  const id = startLesson({ setId: null, title: null, words: [wordOf(first), wordOf('unseen')] });
  lesson.record(first, { pickTries: 1 });
  return id;
}

it('sends the practised words of a lesson that is left or replaced, also after a failure', async () => {
  // Only the first post fails. The word 'a' has to be kept and still arrive ahead of 'b' and 'c'.
  gateway.post.mockRejectedValueOnce(new ServiceError('network'));
  begin('a');
  await leaveLesson();
  begin('b');
  begin('c');
  await leaveLesson();
  expect(gateway.taken).toEqual(['a hard pick', 'b hard pick', 'c hard pick']);
});

it('sends what was practised, once and as it last stood, after the app was closed in mid-lesson', async () => {
  begin('a');
  // A flush in mid-lesson must send nothing yet, since the answer recorded next replaces the pick.
  await reviewSender.flush();
  lesson.record('a', { sayLevel: 'good' });
  expect(gateway.taken).toEqual([]);
  // All that is in memory goes, and what is stored stays.
  dropSession();
  jest.spyOn(services.vocab, 'submitReviews').mockImplementation(gateway.take);
  begin('b');
  await leaveLesson();
  expect([gateway.taken, storage.getText('unsent.reviews')]).toEqual([['a good say', 'b hard pick'], undefined]);
});

it('doesn’t repeat the words of a running lesson that another tab sends', async () => {
  begin('a');
  // The shared storage key is what makes this outbox act as another tab on the same unsent
  // reviews.
  const otherTab = createOutbox<WordReview>({
    storageKey: 'unsent.reviews',
    schema: v.any(),
    post: () => new Promise((done) => setTimeout(done, 900)),
    keyOf: ({ wordId, at }) => `${wordId} ${at}`,
    subjectOf: ({ wordId }) => wordId,
    tag: 'other',
  });
  void otherTab.flush();
  // After 100 ms the other tab's post, which takes 900 ms, is still under way when 'a' changes.
  // The next 1000 ms let it finish, and 'a' must not go out again.
  await jest.advanceTimersByTimeAsync(100);
  lesson.record('a', { sayLevel: 'good' });
  await jest.advanceTimersByTimeAsync(1000);
  lesson.record('unseen', { pickTries: 1 });
  lesson.record('unseen', { sayLevel: 'good' });
  await leaveLesson();
  expect(gateway.taken).toEqual(['unseen good say']);
});

it('reviews every word of a finished lesson, once, also while the next one runs', async () => {
  // The slow reply keeps the first lesson's post open while the second lesson begins.
  gateway.post.mockImplementationOnce(
    (items) => new Promise((done) => setTimeout(() => done(gateway.take(items)), 900)),
  );
  const first = begin('a');
  while (lesson.get().step !== 'summary') lesson.advance();
  // What is recorded after this snapshot doesn't count: 'a' goes out as the hard pick, not as the
  // good say.
  const finished = lesson.get();
  // Practised once more from the summary.
  lesson.record('a', { sayLevel: 'good' });
  const sending = submitLesson(finished);
  begin('b');
  // This lesson has already been replaced, so ending it must leave the running one and its two
  // words alone.
  endLesson(first);
  await jest.advanceTimersByTimeAsync(1000);
  await sending;
  expect(gateway.taken).toEqual(['a hard pick', 'unseen again card']);
  expect(lesson.get().words).toHaveLength(2);
});

it('keeps a lesson with its language, and for its learner when the sign-in runs out', async () => {
  begin('a');
  // The language changes before the lesson is left, yet its words must go out under 'en', with
  // which it began.
  setTarget('yue');
  await leaveLesson();
  expect(gateway.post.mock.calls).toMatchObject([[[{ wordId: 'a' }], { target: 'en' }]]);

  begin('b');
  // An expired sign-in keeps the unsent word in storage, with its language. Leaving by choice,
  // below, clears both the lesson and what is stored.
  endLocalSession('expired');
  expect(storage.getText('unsent.reviews')).toMatch(/"yue".*"b"/);

  begin('c');
  endLocalSession('left');
  await leaveLesson();
  expect([lesson.get().words, storage.getText('unsent.reviews')]).toEqual([[], undefined]);
});
