/*
 * Runs calls of several services against a gateway that answers each request with an empty 204,
 * and expects them to resolve with undefined. A service that insisted on JSON here would fail with
 * bad_response, although the gateway had accepted the data.
 */
import { createHttpEnrollment } from '../account/enrollment';
import { createHttpExam } from '../exam/exam';
import { createHttpGames } from '../lab/games';
import { type Gateway, startGateway, testContext } from '../testing';
import { createHttpReviewQueue } from '../vocabulary/review-queue';
import { createHttpVocab } from '../vocabulary/vocab';
import type { HttpContext } from './client.types';

let gateway: Gateway;
beforeAll(async () => {
  // The answer comes from a function, so no row has to script its own and the rows can share one
  // server.
  gateway = await startGateway(() => ({ status: 204 }));
});
afterAll(() => gateway.close());

/**
 * The least that the type allows; the test looks at the answer's reading, not at these values.
 */
const score = { variant: '', takenOn: '2027-01-01', bands: {}, overall: null };

// What counts as failed is sent again and again.
it.each<[string, (ctx: HttpContext) => Promise<unknown>]>([
  ['word reviews', (ctx) => createHttpVocab(ctx).submitReviews([])],
  ['other reviews', (ctx) => createHttpReviewQueue(ctx).answer([])],
  ['a move to the next tier', (ctx) => createHttpVocab(ctx).tierUp()],
  ['an exam draft', (ctx) => createHttpExam(ctx).saveDraft('x', 'a1', 'reading', { savedAt: '' })],
  ['the goal of an exam', (ctx) => createHttpExam(ctx).saveGoal('x', { focusSkill: null } as never)],
  ['a real score', (ctx) => createHttpExam(ctx).addRealScore('x', score)],
  ['the removal of a real score', (ctx) => createHttpExam(ctx).removeRealScore('x', '1')],
  ['a language', (ctx) => createHttpEnrollment(ctx).upsert({ target: 'en', selfReport: 1 })],
  ['a game', (ctx) => createHttpGames(ctx).recordCatchSound([])],
])('takes an empty answer to %s for a yes', async (_what, call) => {
  await expect(call(testContext(gateway))).resolves.toBeUndefined();
});
