/*
 * These tests pin the order that createTurns gives its work: a send or a load waits for the send
 * before it, a load holds up nothing, and the end of a session drops what still waits.
 */
import { wait } from '@/core/wait';
import { endLocalSession } from './session-end';
import { createTurns } from './turns';

it('keeps requests and loads waiting for the request before them, but nothing for a load', async () => {
  const { send, load } = createTurns();
  const done: string[] = [];
  let refuse: (failure?: Error) => void = () => {};
  const first = new Promise((_resolve, reject) => {
    refuse = reject;
  });
  send(() => first).catch(() => done.push('first'));
  void load(() => {
    done.push('load');
    // This load never settles, so 'second' can run only if sends don't wait for loads.
    return new Promise(() => {});
  });
  void send(async () => done.push('second'));
  await wait(0);
  expect(done).toEqual([]);
  // A rejected request must free the queue just as an answered one does.
  refuse();
  await wait(0);
  expect(done).toEqual(['first', 'load', 'second']);
});

it('sends nothing for a learner who has left, and keeps the next one waiting for nothing', async () => {
  const { send } = createTurns();
  const late = jest.fn();
  let answer = () => {};
  const hanging = new Promise<void>((resolve) => {
    answer = resolve;
  });
  void send(() => hanging);
  const lateTurn = send(late);
  endLocalSession('left');
  await expect(send(async () => 'next')).resolves.toBe('next');
  answer();
  await expect(lateTurn).rejects.toMatchObject({ isOfEndedSession: true });
  expect(late).not.toHaveBeenCalled();
});
