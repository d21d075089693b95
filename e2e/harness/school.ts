import { type Gateway, type GatewayAnswer, type Respond, startGateway } from '../../src/services/http/testing/gateway';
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

/** The languages on offer, for a learner who studies these. */
export const enrolled = (...targets: string[]): GatewayAnswer => ({
  json: { ...(USUAL['GET /v1/enrollments']?.json as object), items: targets.map(enrolment) },
});

export const enrolment = (target: string) => ({
  target,
  self_report: 2,
  track: 'core',
  vocab_tier: 1,
  listening: 'A2',
  speaking: 'A2',
  placement_at: null,
  vocab_size_est: null,
});

export type School = Gateway & {
  answers: Answers;
  /** What a journey needs to open the build that talks to this gateway. */
  journey: JourneyOptions;
};

/** A gateway with the few answers that the way through the onboarding needs. `respond` answers all else. */
export async function openSchool(respond: Respond = () => ({ status: 404 })): Promise<School> {
  const answers = { ...USUAL };
  const gateway = await startGateway((request) => answers[`${request.method} ${request.path}`] ?? respond(request));
  const gatewayPort = Number(new URL(gateway.url).port);
  return {
    ...gateway,
    answers,
    // The browser reports each refused request by itself.
    journey: { build: 'gateway', gatewayPort, expectedErrors: /Failed to load resource/ },
  };
}
