import type { HttpContext } from '../transport/client.types';
import { testContext } from './context';
import { type Gateway, type ReceivedRequest, startGateway } from './gateway';

type ExpectedRequest = {
  method: 'GET' | 'POST' | 'PATCH' | 'PUT' | 'DELETE';
  path: string;
  /** All of the query; none when left out. */
  query?: Record<string, string>;
  /** Some of the headers; undefined for one that must be missing. */
  headers?: Record<string, string | undefined>;
  /** The JSON body, or the bytes; none when left out. */
  body?: unknown;
  /** The text fields of a form; its "audio" part must then be a WAV file. */
  form?: Record<string, string>;
};

type CallCase<Service> = {
  name: string;
  call: (service: Service) => Promise<unknown>;
  /** Left out when the call must not reach the gateway. */
  request?: ExpectedRequest;
  status?: number;
  /** The JSON of the gateway's answer. */
  answer?: unknown;
  /** What the call must resolve with. */
  record?: unknown;
  /** The code with which the call must fail. */
  fails?: string;
};

/** Gives maps without inherited members the shape of the literals with which a test compares them. */
function plain(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(plain);
  if (typeof value !== 'object' || value === null || value instanceof Uint8Array) return value;
  return Object.fromEntries(Object.entries(value).map(([name, member]) => [name, plain(member)]));
}

function compareRequest(received: ReceivedRequest, expected: ExpectedRequest) {
  const { method, path, query, json, form, files, bytes } = received;
  const sent = form ? undefined : (json ?? (bytes.length > 0 ? new Uint8Array(bytes) : undefined));
  expect({ method, path, query, body: sent, form }).toEqual({
    method: expected.method,
    path: expected.path,
    query: expected.query ?? {},
    body: expected.body,
    form: expected.form,
  });
  for (const [name, value] of Object.entries(expected.headers ?? {})) {
    expect([name, received.headers[name.toLowerCase()]]).toEqual([name, value]);
  }
  if (expected.form) expect(files?.['audio']?.bytes.subarray(0, 4).toString()).toBe('RIFF');
}

/** Tests a gateway service: each call's request as it arrives at a real server, and what the answer is read as. */
export function testCalls<Service>(
  title: string,
  createService: (ctx: HttpContext) => Service,
  cases: readonly CallCase<Service>[],
) {
  describe(title, () => {
    let gateway: Gateway;
    beforeAll(async () => {
      gateway = await startGateway();
    });
    beforeEach(() => gateway.reset());
    afterAll(() => gateway.close());

    it.each(cases)('$name', async (expected) => {
      const { call, request, status, answer, fails } = expected;
      gateway.answer({ status, json: answer });
      const outcome = await call(createService(testContext(gateway))).then(
        (value) => ({ record: plain(value) }),
        (failure) => ({ fails: failure.code ?? failure }),
      );
      if (fails !== undefined) expect(outcome).toEqual({ fails });
      else if ('record' in expected) expect(outcome).toStrictEqual({ record: expected.record });
      else expect(outcome).toHaveProperty('record');

      if (request === undefined) return expect(gateway.requests).toEqual([]);
      expect(gateway.requests).toHaveLength(1);
      for (const received of gateway.requests) compareRequest(received, request);
    });
  });
}
