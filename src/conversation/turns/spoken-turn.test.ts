/*
 * Checks under which id the whole take follows a failed live commit: a new one after "not_found",
 * the live turn's own after a fast "network" failure. The timing report must carry the same id.
 */
import { ServiceError } from '@/services/errors';
import { TAKE } from '@/services/http/testing/context';
import { standInPartner } from '../testing/partner';
import { createLiveTurn } from './live/live-turn';
import { createSpokenTurn } from './spoken-turn';

it.each([
  ['not_found', /^t-/],
  // The commit may have been counted.
  ['network', /^l-1$/],
] as const)('sends the whole take after a commit that fails with "%s"', async (code, requestId) => {
  const partner = await standInPartner();
  const nothing = async () => undefined;
  const transport = { chunk: nothing, cancel: nothing, commit: () => Promise.reject(new ServiceError(code)) };
  const live = createLiveTurn({ transport, sessionId: 's1', requestId: 'l-1', chunkMs: 500, wantHeard: false });
  // 100 ms of sound, less than a chunk; the flush at the end sends it. Without it the turn would
  // fall back as "not_started", before the commit that is to fail.
  live.push(new Uint8Array(3200));
  live.end({ startMs: 0, endMs: 100 });

  const attempt = { releasedAt: Date.now(), spoken: undefined, live, isWanted: () => true };
  const { report } = await createSpokenTurn('s1', TAKE).send(attempt);
  report();
  const sent = { requestId: expect.stringMatching(requestId) };
  expect(partner.submitTurn.mock.calls).toMatchObject([['s1', TAKE, sent, undefined]]);
  expect(partner.timing.mock.calls).toMatchObject([[sent]]);
});
