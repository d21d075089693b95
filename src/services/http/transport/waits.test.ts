import { applyRemoteConfig } from '@/core/remote-config';
import { createHttpBlocks } from '../path/blocks';
import { createHttpChecks } from '../path/checks';
import { createHttpPracticeGen } from '../path/practice-gen';
import { createHttpPlacement } from '../placement/placement';
import { type Gateway, startGateway, TAKE, testContext } from '../testing';
import type { HttpContext } from './client.types';

let gateway: Gateway;
beforeAll(async () => {
  gateway = await startGateway(() => ({ status: 500 }));
  applyRemoteConfig({ http_slow_timeout_ms: 33_000 });
});
afterAll(() => gateway.close());

const text = { text: 'Dear', rewriteOf: null };
const longTake = { ...TAKE, durationMs: 20_000 };

// What is graded or made while the learner waits would be lost at the usual ten seconds.
it.each<[string, number, (ctx: HttpContext) => Promise<unknown>]>([
  ['a block', 33_000, (ctx) => createHttpBlocks(ctx).submit('u1', 'b1', 'write', text, 9)],
  ['a section of a check', 33_000, (ctx) => createHttpChecks(ctx).submit('c1', 'k1', 'write', text, 9)],
  ['the result of a check', 33_000, (ctx) => createHttpChecks(ctx).finish('c1')],
  ['a new practice set', 33_000, (ctx) => createHttpPracticeGen(ctx).next()],
  ['a long reading', 73_000, (ctx) => createHttpPlacement(ctx).submitRead('s1', longTake)],
  ['a long answer', 73_000, (ctx) => createHttpPlacement(ctx).submitAnswer('q1', longTake)],
])('waits for %s up to %d ms', async (_what, ms, call) => {
  const timers = jest.spyOn(globalThis, 'setTimeout');
  await expect(call(testContext(gateway))).rejects.toMatchObject({ code: 'server_error' });
  expect(timers.mock.calls.map(([, delay]) => delay)).toContain(ms);
  timers.mockRestore();
});
