/*
 * Checks the mock sign-in's three outcomes: a wrong code, an expired code, and any other code.
 */
import { createMockAuth } from './auth';

it.each([
  ['428163', { ok: false, reason: 'invalid' }],
  ['735204', { ok: false, reason: 'expired' }],
  ['123456', { ok: true, onboarded: false }],
])('answers the code %s with %j', async (code, answer) => {
  expect(await createMockAuth({ latencyMs: 0 }).verifyCode(code)).toMatchObject(answer);
});
