/*
 * Checks the registry of running requests through promises that each test settles by hand. A
 * request is found under its thing until it is over, and then a new one may be sent. The tests
 * also cover entries replaced by newer ones, entries kept until forgotten, and the separation by
 * language and session.
 */
import { setTarget } from '@/core/target';
import { wait } from '@/core/wait';
import { endLocalSession } from './session-end';
import { createUnderWay } from './under-way';

/** A request that is answered, or fails, when the test says so. */
function slow() {
  let end = (_failure?: Error) => {};
  const answer = new Promise<string>((resolve, reject) => {
    end = (failure) => (failure ? reject(failure) : resolve('done'));
  });
  // The tests reject some answers on purpose; this handler keeps such a rejection from counting as
  // unhandled.
  answer.catch(() => undefined);
  return { answer, end };
}

it.each([undefined, new Error('lost')])('sends one request for a thing until it is over (%s)', async (failure) => {
  const { join, find } = createUnderWay<string>();
  const [first, second] = [slow(), slow()];
  const send = jest.fn().mockReturnValueOnce(first.answer).mockReturnValue(second.answer);
  expect([join('a', send), join('a', send)]).toEqual([first.answer, first.answer]);
  expect(send).toHaveBeenCalledTimes(1);
  first.end(failure);
  await wait(0);
  expect(find('a')).toBeUndefined();
  expect(join('a', send)).toBe(second.answer);
});

it('doesn’t forget a newer request when an older one is over', async () => {
  const { keep, find } = createUnderWay<string, number>();
  const [older, newer] = [slow(), slow()];
  void keep('a', older.answer, 1);
  void keep('a', newer.answer, 2);
  // The older request's cleanup compares the stored entry with its own, finds the one with content
  // 2 and leaves it.
  older.end();
  await wait(0);
  expect(find('a')?.content).toBe(2);
});

it('keeps an answered request where it is asked to', async () => {
  const { keep, find, forget } = createUnderWay<string>({ untilForgotten: true });
  await keep('a', Promise.resolve('done'));
  await wait(0);
  await expect(find('a')?.answer).resolves.toBe('done');
  forget('a');
  expect(find('a')).toBeUndefined();
});

it('knows nothing of another language’s things, nor of another learner’s', () => {
  const { keep, find } = createUnderWay<string>();
  void keep('a', slow().answer);
  setTarget('yue');
  expect(find('a')).toBeUndefined();
  // The key begins with the target language, so the entry was only out of sight and not deleted.
  setTarget('en');
  expect(find('a')).toBeDefined();
  endLocalSession('left');
  expect(find('a')).toBeUndefined();
});
