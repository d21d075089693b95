/*
 * Drives the real review sender against a spy on `services.vocab.submitReviews`, then compares the
 * sizes of the requests, what the gateway took and what still waits. The sender and its store are
 * shared by all these tests, so a new learner is set up before each one. Timers are fake: waiting
 * ends only when a test advances them.
 */
import { storage } from '@/core/storage';
import { setTarget } from '@/core/target';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import { noteGatewayDate } from '@/services/gateway-clock';
import { signIn } from '@/shell/auth/account-state';
import { endLocalSession } from '@/shell/session-end';
import { answerTime, reviewSender } from './review-sender';
import { newLearner } from './testing';

/**
 * Word, mode and time make up an answer's key, so with one fixed time a second `many(120)` holds
 * the same answers, not new ones.
 */
const AT = '2026-01-01T00:00:00.000Z';
const review = (wordId: string) => ({ wordId, rating: 'good', mode: 'say', at: AT }) as const;
const many = (count: number) => Array.from({ length: count }, (_, n) => review(`w${n}`));
const settle = () => jest.advanceTimersByTimeAsync(0);

let gateway: ReturnType<typeof newLearner>;
const sizes = () => gateway.post.mock.calls.map(([items]) => items.length);
beforeEach(() => {
  jest.useFakeTimers();
  // Ending the old session also forgets the run under way, so a request that hangs in one test
  // can't hold up the next.
  gateway = newLearner();
});

// The tenth answer starts a request, which fails. Ten still wait, so the eleventh starts one of
// 11; then come ten more, and the flush takes the last 4.
it('sends answers by tens, and those that failed ahead of the next', async () => {
  gateway.post.mockRejectedValueOnce(new ServiceError('network'));
  for (const one of many(25)) {
    reviewSender.add(one);
    await settle();
  }
  await reviewSender.flush();
  expect(sizes()).toEqual([10, 11, 10, 4]);
  expect(gateway.taken).toEqual(many(25).map(({ wordId }) => `${wordId} good say`));
});

it('sends fifty at a time, and on a second try only what was not taken', async () => {
  gateway.post.mockImplementationOnce(gateway.take).mockRejectedValueOnce(new ServiceError('server_error'));
  await expect(reviewSender.send(many(120))).rejects.toMatchObject({ code: 'server_error' });
  // Both calls share one run, which sends the 70 left as 50 and 20. The third call finds all 120
  // taken and makes no request.
  await Promise.all([reviewSender.send(many(120)), reviewSender.flush()]);
  await reviewSender.send(many(120));
  expect(sizes()).toEqual([50, 50, 50, 20]);
  expect(gateway.taken).toHaveLength(120);
});

it('gives up only the answer that the gateway will never take', async () => {
  // A refused request is halved: 5 and 3 fail, w0 and w1 pass, then 3, 2 and 1 fail and w2 is
  // dropped; w3 and w4 pass together.
  gateway.post.mockImplementation(async (items) => {
    if (items.some(({ wordId }) => wordId === 'w2')) throw new ServiceError('validation_error');
    return gateway.take(items);
  });
  await expect(reviewSender.send(many(5))).rejects.toMatchObject({ code: 'validation_error' });
  expect(gateway.taken.map((line) => line.slice(0, 2))).toEqual(['w0', 'w1', 'w3', 'w4']);
  await reviewSender.send([review('next')]);
  expect(sizes().at(-1)).toBe(1);
});

it('goes back to large requests once it has found the answer that the gateway refuses', async () => {
  gateway.post.mockImplementation(async (items) => {
    if (items.some(({ wordId }) => wordId === 'w3')) throw new ServiceError('validation_error');
    return gateway.take(items);
  });
  reviewSender.keep(many(1000));
  await reviewSender.flush();
  expect(gateway.taken).toHaveLength(999);
  // Halving from 50 isolates w3 by the 11th request, and doubling then brings the size back to 50:
  // 35 requests in all.
  expect(sizes().length).toBeLessThan(40);
});

it('counts as sent what another tab has sent meanwhile', async () => {
  let answer = () => {};
  gateway.post.mockImplementationOnce(
    (items) =>
      new Promise((done) => {
        answer = () => done(gateway.take(items));
      }),
  );
  void reviewSender.send([review('tea')]);
  const sending = reviewSender.send([review('milk')]);
  // Emptying the store plays the other tab. Milk was never posted here, but it counts as sent
  // because it no longer waits and wasn't refused.
  storage.remove('unsent.reviews');
  answer();
  await expect(sending).resolves.toBeUndefined();
});

it('lets no language that is refused hold up another', async () => {
  gateway.post.mockImplementation(async (items, options) => {
    if (options?.target === 'yue') throw new ServiceError('feature_disabled');
    return gateway.take(items);
  });
  // Kept first, it leads the run and fails; `send` still succeeds, because its own answer was
  // taken.
  reviewSender.keep([review('茶')], 'yue');
  await reviewSender.send([review('tea')]);
  setTarget('yue');
  expect([gateway.taken, reviewSender.unsent()]).toEqual([['tea good say'], [review('茶')]]);
});

it('gets past answers at which the gateway always fails, and keeps them', async () => {
  const poisoned = [review('w0'), review('w2')];
  gateway.post.mockImplementation(async (items) => {
    if (items.some(({ wordId }) => wordId === 'w0' || wordId === 'w2')) throw new ServiceError('server_error');
    return gateway.take(items);
  });
  reviewSender.keep(many(5));
  // Three failed rounds make all five suspects, which then go singly. Round four fails at w0; five
  // takes w1 and fails at w2; six takes w3 and w4, then fails at w0.
  for (let round = 0; round < 6; round++) await reviewSender.flush();
  await reviewSender.send([review('next')]);
  expect(reviewSender.unsent()).toEqual(poisoned);
  expect(gateway.taken).toHaveLength(4);
});

it.each(['network', 'server_error'] as const)('makes one request a try while all fail with %s', async (code) => {
  gateway.post.mockRejectedValue(new ServiceError(code));
  reviewSender.keep(many(60));
  // With server_error, 50 go three times, the other 10 three times, then three suspects singly:
  // nine requests.
  for (let round = 0; round < 9; round++) await reviewSender.flush();
  expect(gateway.post).toHaveBeenCalledTimes(9);
  gateway.post.mockImplementation(gateway.take);
  await reviewSender.flush();
  expect(gateway.taken).toHaveLength(60);
});

it('keeps two answers about one word in their order, however long the gateway has failed', async () => {
  gateway.post.mockRejectedValue(new ServiceError('server_error'));
  reviewSender.keep([review('tea')]);
  for (let round = 0; round < 4; round++) await reviewSender.flush();
  gateway.post.mockImplementation(gateway.take);
  // The mode has to differ, since the rating isn't part of the key. The older answer is a suspect
  // by now and holds this one back until it is taken.
  await reviewSender.send([{ ...review('tea'), rating: 'hard', mode: 'pick' }]);
  expect(gateway.taken).toEqual(['tea good say', 'tea hard pick']);
});

it('keeps no load waiting for a request that hangs', async () => {
  gateway.post.mockReturnValue(new Promise(() => {}));
  reviewSender.keep(many(1));
  const load = jest.fn();
  void reviewSender.sendFirst().then(load);
  await jest.advanceTimersByTimeAsync(2000);
  expect(load).toHaveBeenCalled();
});

it('sends each answer under the language in which it was given', async () => {
  const answer = jest.spyOn(services.reviewQueue, 'answer');
  const card = { cardId: 'c', kind: 'sound', correct: true, score: 90, at: AT } as const;
  reviewSender.add(review('tea'));
  reviewSender.addQueueAnswer(card);
  // An answer stores its language when it is added, so the switch leaves the earlier two under en.
  setTarget('yue');
  reviewSender.add(review('茶'));
  void reviewSender.flush();
  await jest.advanceTimersByTimeAsync(5000);
  expect(gateway.post.mock.calls).toEqual([
    [[review('tea')], { target: 'en' }],
    [[review('茶')], { target: 'yue' }],
  ]);
  expect(answer.mock.calls).toEqual([[[card], { target: 'en' }]]);
});

it.each([
  ['expired', 'ann', 1],
  ['expired', 'bob', 0],
  ['left', 'ann', 0],
] as const)('after a session that %s, %s sends %i of what waited', async (why, id, count) => {
  reviewSender.add(review('tea'));
  endLocalSession(why);
  // After an expiry the answer is kept but waits for a sign-in; after leaving, there is nothing to
  // send.
  await reviewSender.flush();
  expect(gateway.post).not.toHaveBeenCalled();
  signIn({ ok: true, account: { id, email: `${id}@example.org` }, token: null, onboarded: true });
  const post = jest.spyOn(services.vocab, 'submitReviews').mockImplementation(gateway.take);
  await reviewSender.flush();
  expect(post).toHaveBeenCalledTimes(count);
});

it('passes over what is damaged in the store', async () => {
  storage.set('unsent.reviews', JSON.stringify([7, { target: 'en' }, { target: 'en', answer: review('tea') }]));
  await reviewSender.flush();
  expect(gateway.taken).toEqual(['tea good say']);
});

it('dates an answer by the gateway’s clock, whatever the phone’s own says', () => {
  noteGatewayDate('Tue, 01 Jan 2030 08:00:00 GMT');
  expect(answerTime()).toMatch(/^2030-01-01T08:00/);
});
