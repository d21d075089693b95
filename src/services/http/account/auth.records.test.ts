/*
 * Checks that `verifyResponse` flattens the gateway's nested sign-in answer, and that it refuses
 * one without an account id or with an empty token.
 */
import * as v from 'valibot';
import { verifyResponse } from './auth.records';

const account = { id: 'u1', email: 'lan@example.com' };
const user = { ...account, onboarded: false };

it('reads a sign-in answer', () => {
  const onboarding = { l1: 'vi', goal: null, target: 'fr', self_report: 0 };
  expect(v.parse(verifyResponse, { token: 't', user: { ...user, onboarding } })).toStrictEqual({
    account,
    token: 't',
    onboarded: false,
    onboarding: { l1: 'vi', goal: null, target: 'fr', selfReport: 0 },
  });
  // `toStrictEqual` also notices a member that is present but undefined, so a null `onboarding`
  // has to vanish from the result altogether.
  expect(v.parse(verifyResponse, { token: 't', user: { ...user, onboarding: null } })).toStrictEqual({
    account,
    token: 't',
    onboarded: false,
  });
});

it.each([
  ['without an account id', { token: 't', user: { ...user, id: undefined } }],
  ['with an empty token', { token: '', user }],
])('refuses a sign-in %s', (_case, raw) => {
  expect(v.safeParse(verifyResponse, raw).success).toBe(false);
});
