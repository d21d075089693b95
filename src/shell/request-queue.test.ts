/*
 * Settles requests by hand to see what waits for what, within one session and across its end.
 */
import { wait } from '@/core/wait';
import { createQueue } from './request-queue';
import { endLocalSession } from './session-end';

it('keeps requests and loads waiting for the request before them, but nothing for a load', async () => {
  const { send, load } = createQueue();
  const done: string[] = [];
  let refuse: (failure?: Error) => void = () => {};
  const first = new Promise((_resolve, reject) => {
    refuse = reject;
  });
  send(() => first).catch(() => done.push('first'));
  // This load never settles. 'second' still runs, because a load doesn't become the request that
  // later ones wait for.
  void load(() => {
    done.push('load');
    return new Promise(() => {});
  });
  void send(async () => done.push('second'));
  await wait(0);
  expect(done).toEqual([]);
  // A refusal frees the queue just as an answer would.
  refuse();
  await wait(0);
  expect(done).toEqual(['first', 'load', 'second']);
});

it('sends nothing for a learner who has left, and keeps the next one waiting for nothing', async () => {
  const { send } = createQueue();
  const late = jest.fn();
  let answer = () => {};
  const hanging = new Promise<void>((resolve) => {
    answer = resolve;
  });
  void send(() => hanging);
  // Belongs to the session in which it was queued, so it is rejected when its turn comes after the
  // end.
  const lateTurn = send(late);
  endLocalSession('left');
  // Resolves while `hanging` is still open, since the end of the session starts the queue afresh.
  await expect(send(async () => 'next')).resolves.toBe('next');
  answer();
  await expect(lateTurn).rejects.toMatchObject({ isOfEndedSession: true });
  expect(late).not.toHaveBeenCalled();
});
