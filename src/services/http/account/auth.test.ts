/*
 * Runs the sign-in service against a test gateway that is started once for all tests. A test
 * queues answers with `gateway.answer`, calls the service, and then looks at its result, at
 * `gateway.requests` and at the stored address. Gateway, storage and `heard` are shared, so they
 * are put back before each test.
 */
import { KEYS, storage } from '@/core/storage';
import type { SocialCredentials } from '../../auth.types';
import { type Gateway, type GatewayAnswer, startGateway, testContext } from '../testing';
import { createHttpAuth } from './auth';

const account = {
  token: 'token-1',
  user: {
    id: 'u1',
    email: 'lan@example.com',
    onboarded: false,
    onboarding: { l1: 'vi', goal: null, target: 'en', self_report: 1 },
  },
};
const refusal = (status: number, code: string, params = {}): GatewayAnswer => ({
  status,
  json: { error: { code, params } },
});

let gateway: Gateway;
/**
 * Filled by `onUnauthorized`. It has to stay empty when a sign-in is refused, even with a 401,
 * because no session has ended.
 */
const heard: string[] = [];

function openAuth(social: SocialCredentials | null = null) {
  const { api, form } = testContext(gateway, { onUnauthorized: () => heard.push('session ended') });
  return createHttpAuth({ api, form }, social);
}

const google = (getIdToken: SocialCredentials['getIdToken']): SocialCredentials => ({
  available: () => ['google'],
  getIdToken,
});

beforeAll(async () => {
  gateway = await startGateway();
});
beforeEach(() => {
  gateway.reset();
  storage.remove(KEYS.email);
  // Emptied in place, as the callback in `openAuth` writes to this same array.
  heard.length = 0;
});
afterAll(() => gateway.close());

it('signs in with the code that was sent, also after a restart of the app', async () => {
  await openAuth().requestCode('lan@example.com');
  gateway.answer({ json: account });
  // A second service stands for the restarted app. It shares no closure with the first, so the
  // address can come from storage alone.
  const auth = openAuth();
  expect(auth.pendingEmail()).toBe('lan@example.com');
  await expect(auth.verifyCode('123456')).resolves.toStrictEqual({
    ok: true,
    account: { id: 'u1', email: 'lan@example.com' },
    token: 'token-1',
    onboarded: false,
    onboarding: { l1: 'vi', goal: null, target: 'en', selfReport: 1 },
  });
  // The last column shows that neither request carries an authorization header.
  expect(
    gateway.requests.map(({ method, path, json, headers }) => [method, path, json, headers.authorization]),
  ).toEqual([
    ['POST', '/v1/auth/code', { email: 'lan@example.com' }, undefined],
    ['POST', '/v1/auth/verify', { email: 'lan@example.com', code: '123456' }, undefined],
  ]);
});

it('keeps the earlier address when no code could be sent', async () => {
  const auth = openAuth();
  await auth.requestCode('lan@example.com');
  // The refusal makes `requestCode` throw before it stores anything, which leaves the first
  // address in place.
  gateway.answer(refusal(429, 'rate_limited'));
  await expect(auth.requestCode('other@example.com')).rejects.toMatchObject({ code: 'rate_limited' });
  expect([auth.pendingEmail(), storage.getText(KEYS.email)]).toEqual(['lan@example.com', 'lan@example.com']);
});

it.each([
  ['was sent', { status: 204 }, 'other@example.com'],
  ['was refused', refusal(429, 'rate_limited'), 'lan@example.com'],
])('signs in at the right address when a second code %s before the first went out', async (_, second, address) => {
  const auth = openAuth();
  // The first answer is 50 ms late, so request 2 is settled before request 1. If 2 was sent,
  // `latestSent` is 2 and request 1 returns without storing its address. If 2 was refused,
  // `latestSent` is still 0 and request 1 stores its own.
  gateway.answer({ status: 204, delayMs: 50 }, second);
  await Promise.allSettled([auth.requestCode('lan@example.com'), auth.requestCode('other@example.com')]);
  expect(auth.pendingEmail()).toBe(address);
});

// An `until` of 5 is no text and becomes null. The last answer has status 200 but doesn't fit the
// schema, and that too ends as `failed` instead of a rejected promise.
it.each([
  [refusal(400, 'invalid_code'), { reason: 'invalid' }],
  [refusal(400, 'code_expired'), { reason: 'expired' }],
  [refusal(429, 'rate_limited'), { reason: 'rate_limited' }],
  [refusal(403, 'account_suspended', { until: '2027-01-01' }), { reason: 'suspended', until: '2027-01-01' }],
  [refusal(403, 'account_suspended', { until: 5 }), { reason: 'suspended', until: null }],
  [refusal(401, 'unauthorized'), { reason: 'failed' }],
  [{ json: { token: '' } }, { reason: 'failed' }],
])('says why a code did not sign in: %j', async (answer, failure) => {
  gateway.answer(answer);
  await expect(openAuth().verifyCode('1')).resolves.toStrictEqual({ ok: false, ...failure });
  expect(heard).toEqual([]);
});

it('signs in with a Google account', async () => {
  gateway.answer({ json: account });
  const auth = openAuth(google(async () => 'id-1'));
  await expect(auth.socialProviders()).resolves.toEqual(['google']);
  await expect(auth.signInWith('google')).resolves.toMatchObject({ ok: true, token: 'token-1' });
  expect(gateway.requests[0]).toMatchObject({ path: '/v1/auth/google', json: { id_token: 'id-1' } });
});

// A 401 means `rejected` here, while for a code it means `failed`. A null answer marks the cases
// that end on the phone.
it.each<[string, SocialCredentials | null, GatewayAnswer | null]>([
  ['unavailable', null, null],
  ['unavailable', google(() => Promise.reject(new Error('no play services'))), null],
  ['cancelled', google(async () => null), null],
  ['rejected', google(async () => 'id-1'), refusal(401, 'unauthorized')],
  ['suspended', google(async () => 'id-1'), refusal(403, 'account_suspended')],
  ['failed', google(async () => 'id-1'), refusal(500, 'server_error')],
])('calls a failed sign-in with Google "%s"', async (reason, social, answer) => {
  if (answer) gateway.answer(answer);
  await expect(openAuth(social).signInWith('google')).resolves.toMatchObject({ ok: false, reason });
  // Without a usable ID token nothing may be sent, so the gateway must have seen no request.
  expect([gateway.requests.length, heard]).toEqual([answer ? 1 : 0, []]);
});
