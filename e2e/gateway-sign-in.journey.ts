/*
 * Signs a learner in against a small gateway that runs inside the test, then lets that gateway
 * refuse the token and expects the welcome screen after a reload. One flag, read at each request,
 * switches between the two states.
 */
import { type GatewayAnswer, startGateway } from '../src/services/http/testing/gateway';
import { travel } from './harness/journey';

const enrollment = {
  target: 'en',
  name: 'English',
  cefr: 'A2',
  cefr_source: 'placement',
  track: 'core',
  last_active_at: '2026-10-20T03:00:00.000Z',
};

/**
 * Looked up by method and path together. A request that isn't listed gets a 404.
 */
const ANSWERS: Record<string, GatewayAnswer> = {
  'GET /v1/config': { json: { version: '1', config: { path: { access: 'all' } } } },
  'POST /v1/auth/code': { status: 204 },
  'POST /v1/auth/verify': {
    json: { token: 'token-1', user: { id: 'u1', email: 'learner@example.org', onboarded: true } },
  },
  'GET /v1/enrollments': { json: { items: [enrollment], available: [] } },
};

it('signs a returning learner in, and out again once the gateway has forgotten the token', async () => {
  let isForgotten = false;
  const gateway = await startGateway(({ method, path, headers }) => {
    // Only requests that carry a token are refused. Those without one, such as signing in needs,
    // are answered as before.
    if (isForgotten && headers.authorization) return { status: 401 };
    return ANSWERS[`${method} ${path}`] ?? { status: 404 };
  });
  // The port is known only once the gateway runs. The const assertion keeps "gateway" from
  // widening to a plain string, which the build option wouldn't accept.
  const options = { build: 'gateway', gatewayPort: Number(new URL(gateway.url).port) } as const;
  const expectedErrors = /Failed to load resource/;
  await travel('gateway-sign-in', { ...options, expectedErrors }, async ({ page, open, picture }) => {
    await open();
    await page.getByRole('button', { name: 'Get started' }).click();
    await page.getByRole('textbox', { name: 'Email' }).fill('learner@example.org');
    await page.getByRole('button', { name: 'Send code' }).click();
    await page.getByRole('heading', { name: 'Enter the verification code' }).waitFor();
    await page.keyboard.type('123456');
    await page.getByRole('button', { name: 'Confirm' }).click();
    await page.waitForURL('**/today');
    await picture('1-home');
    expect(gateway.requests.find(({ path }) => path === '/v1/enrollments')?.headers).toMatchObject({
      authorization: 'Bearer token-1',
      'x-ui-locale': 'en',
      'x-platform': 'android',
    });

    isForgotten = true;
    await page.reload();
    await page.getByRole('button', { name: 'Get started' }).waitFor();
    // Closes the gateway whether the journey passed or failed.
    await picture('2-signed-out');
  }).finally(gateway.close);
});
