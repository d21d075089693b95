/*
 * Checks the upload queue against a gateway whose replies each test gives by hand. Every call of
 * `submitRead` adds an open upload to a list, which the test then accepts or refuses by its index,
 * while fake timers stand in for the waits between attempts. Each test gets a new queue and an
 * empty list, so the indexes start at 0.
 */
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import { createPlacementQueue } from './placement-queue';
import { TAKE } from './testing/stand-ins';

type Upload = { id: string; accept: (answer: { earlyExit: boolean }) => void; refuse: (error: unknown) => void };

const FINE = { earlyExit: false };
const logged = jest.spyOn(console, 'warn').mockImplementation();
let uploads: Upload[];
let queue: ReturnType<typeof createPlacementQueue>;

/**
 * Even with 0 ms this lets pending promise callbacks run, which the queue needs before it reacts
 * to a reply.
 */
const pass = (ms = 0) => jest.advanceTimersByTimeAsync(ms);
const sent = () => uploads.map(({ id }) => id);
const statuses = () => Object.fromEntries([...queue.get()].map(([id, { status }]) => [id, status]));
function record(...ids: string[]) {
  for (const id of ids) queue.record(id, TAKE);
}

beforeEach(() => {
  jest.useFakeTimers();
  logged.mockClear();
  uploads = [];
  queue = createPlacementQueue();
  jest
    .spyOn(services.placement, 'submitRead')
    .mockImplementation((id) => new Promise((accept, refuse) => uploads.push({ id, accept, refuse })));
});

it('uploads two takes at a time, in their order, whenever a new one comes', async () => {
  record('a', 'b', 'c');
  expect(sent()).toEqual(['a', 'b']);
  uploads[0]?.accept(FINE);
  // One in each moment between the end of an upload and the start of the next.
  for (const id of 'defgh') await Promise.resolve(record(id));
  await pass();
  // "b" is still open and "c" has taken the place of "a", so both places are full and "d" to "h"
  // wait.
  expect(sent()).toEqual(['a', 'b', 'c']);
});

it.each([
  [['network'], 'saved', 0],
  [['a plain error'], 'saved', 0],
  [['lane_busy', 'audio_quality'], 'rejected', 1],
  [['server_error', 'rate_limited'], 'failed', 1],
  [['audio_quality'], 'rejected', 1],
  [['validation_error'], 'failed', 1],
  [['not_found'], 'rejected', 1],
] as const)('ends a take that meets %j as %s', async (codes, status, logLines) => {
  // After each refusal nothing may start for 1499 ms; a retry is due at 1500. The final accept
  // only finds an upload if there was one more retry, so "saved" proves a retry and "failed" or
  // "rejected" proves that none came.
  record('a');
  for (const [attempt, code] of codes.entries()) {
    uploads[attempt]?.refuse(code === 'a plain error' ? new Error(code) : new ServiceError(code));
    await pass(1499);
    expect(uploads).toHaveLength(attempt + 1);
    await pass(1);
  }
  uploads[codes.length]?.accept(FINE);
  await pass();
  expect([statuses().a, logged.mock.calls.length]).toEqual([status, logLines]);
});

it('forgets a take that was recorded anew, and sends only the failed ones again', async () => {
  record('a', 'b');
  uploads[0]?.refuse(new ServiceError('lane_busy'));
  uploads[1]?.refuse(new ServiceError('maintenance'));
  await pass(1000);
  // Recorded at 1000 ms, before the old take's retry at 1500. The list of sent ids shows that this
  // retry never happens.
  record('a');
  uploads[2]?.refuse(new ServiceError('audio_quality'));
  await pass(5000);
  // Seeding adds only "c"; the entries of "a" and "b" keep their status.
  queue.seed(['a', 'b', 'c']);
  expect(statuses()).toEqual({ a: 'rejected', b: 'failed', c: 'saved' });
  queue.retryFailed();
  expect(sent()).toEqual(['a', 'b', 'a', 'b']);
});

it('offers the early exit once in a run', async () => {
  const offer = async (id: string) => {
    record(id);
    uploads.at(-1)?.accept({ earlyExit: true });
    await pass();
    return queue.earlyExit();
  };
  expect(await offer('a')).toBe(true);
  queue.dismissEarlyExit();
  expect(await offer('b')).toBe(false);
  queue.reset();
  expect(await offer('c')).toBe(true);
});

it('lets nothing of a run that was reset reach the next', async () => {
  record('a', 'b', 'waiting');
  queue.reset();
  record('a', 'c', 'd');
  uploads[0]?.accept({ earlyExit: true });
  uploads[1]?.refuse(new ServiceError('network'));
  await pass(5000);
  // The two open uploads of the old run don't hold up the new one: "a" and "c" start at once, and
  // "waiting" is never sent. "d" has yet to start, but its status is "sending" already.
  expect(sent()).toEqual(['a', 'b', 'a', 'c']);
  expect([statuses(), queue.earlyExit()]).toEqual([{ a: 'sending', c: 'sending', d: 'sending' }, false]);
  expect(logged).not.toHaveBeenCalled();
});
