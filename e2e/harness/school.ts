import { type Gateway, type GatewayAnswer, startGateway } from '../../src/services/http/testing/gateway';
import type { JourneyOptions } from './journey';

/** What the gateway answers, by method and path. A journey changes it on its way. */
type Answers = Record<string, GatewayAnswer>;

export const refusal = (status: number, code: string): GatewayAnswer => ({ status, json: { error: { code } } });

export const signedIn = (user: object): GatewayAnswer => ({
  json: { token: `token of ${JSON.stringify(user)}`, user: { id: 'u', email: 'a@example.org', ...user } },
});

/** Drills that hold nothing but these sentences for the lab. */
export const lessons = (...sentences: { id: string; text: string; sample_url?: string }[]): GatewayAnswer => ({
  json: {
    version: '1',
    placement: { sentences: [] },
    lab: { sentences },
    listening: { items: [] },
    pairs: { items: [] },
  },
});

const USUAL: Answers = {
  'GET /v1/config': { json: { version: '1', config: {} } },
  'POST /v1/auth/code': { status: 204 },
  'GET /v1/content': lessons(),
  'PATCH /v1/me/settings': { status: 204 },
  'POST /v1/me/onboarding/complete': { status: 204 },
  'POST /v1/diagnostics': { status: 204 },
  'GET /v1/enrollments': {
    json: {
      items: [],
      available: [
        { target: 'en', name: 'English', status: 'open', accent: 'us' },
        { target: 'yue', name: '廣東話', status: 'open', accent: 'hk' },
      ],
      l1_options: [
        { l1: 'vi', name: 'Tiếng Việt', status: 'open' },
        { l1: 'en', name: 'English', status: 'open' },
      ],
    },
  },
};

export type School = Gateway & {
  answers: Answers;
  /** What a journey needs to open the build that talks to this gateway. */
  journey: JourneyOptions;
};

/** A gateway with the few answers that the way through the onboarding needs. */
export async function openSchool(): Promise<School> {
  const answers = { ...USUAL };
  const gateway = await startGateway(({ method, path }) => answers[`${method} ${path}`] ?? { status: 404 });
  const gatewayPort = Number(new URL(gateway.url).port);
  return {
    ...gateway,
    answers,
    // The browser reports each refused request by itself.
    journey: { build: 'gateway', gatewayPort, expectedErrors: /Failed to load resource/ },
  };
}
