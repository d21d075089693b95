/*
 * Runs the client against a real local gateway with scripted answers, and against fake transports
 * where a wait must not end by itself. The table of calls compares what arrives at the gateway and
 * what its answer is read as. The block after it scripts refusals, dropped connections, late
 * answers and changes of token, then checks the failure, the number of requests and the callbacks
 * told. Those callbacks write into one shared list, emptied before each test, when the gateway is
 * reset too.
 */
import * as v from 'valibot';
import { BLOCK_KINDS } from '../../constants';
import { keepDiagnostics, logFailure, pendingDiagnostics } from '../../diagnostics-log';
import { ServiceError } from '../../errors';
import { gatewayNow } from '../../gateway-clock';
import { type Gateway, type GatewayAnswer, startGateway, testCalls, testContext } from '../testing';
import { type HttpClientOptions, type Transport, uploadTimeoutMs } from './client';
import { orNothing, wireRecord } from './wire';

/**
 * A word_id is read as wordId, missing tags become an empty list, and a member that the schema
 * doesn't name, such as `extra` below, is dropped.
 */
const card = wireRecord({ word_id: v.string(), tags: v.optional(v.array(v.string()), []) });

/**
 * For an answer or a body that doesn't come: only the client's own time-out can end the wait.
 */
const never = () => new Promise<never>(() => {});

const refusal = (code: string, more = {}) => ({ error: { code, ...more } });

testCalls('the gateway client', (ctx) => ctx.api, [
  {
    name: 'reads a record, with a query of anything that people type',
    // Only undefined and null are left out of a query, so 0 and false must arrive as the texts "0"
    // and "false".
    call: (api) => api.get('/v1/cards', card, { query: { q: 'a b&c=đ/?', page: 0, all: false, none: undefined } }),
    request: {
      method: 'GET',
      path: '/v1/cards',
      query: { q: 'a b&c=đ/?', page: '0', all: 'false' },
      headers: {
        accept: 'application/json',
        authorization: 'Bearer test-token',
        'x-ui-locale': 'vi',
        'x-target-language': 'en',
        'x-block-kinds': BLOCK_KINDS.join(','),
        'x-app-version': undefined,
        'x-request-id': undefined,
        'cache-control': 'no-store',
        'content-type': undefined,
      },
    },
    answer: { word_id: 'w1', extra: 1 },
    record: { wordId: 'w1', tags: [] },
  },
  {
    name: 'sends JSON without the members that have no value',
    // Without a schema the call resolves with undefined, though the gateway answers with JSON. The
    // request's own target wins over the "en" of the context.
    call: (api) => api.post('/v1/cards', { id: 'w1', note: undefined, level: null }, null, { target: 'yue' }),
    request: {
      method: 'POST',
      path: '/v1/cards',
      body: { id: 'w1', level: null },
      headers: { 'content-type': 'application/json', 'x-target-language': 'yue' },
    },
    answer: { anything: true },
    record: undefined,
  },
  {
    name: 'sends bytes',
    // The request id loses its ù, which is outside ASCII, and its outer spaces, so " tùrn-1 "
    // arrives as "trn-1".
    call: (api) => api.postBytes('/v1/sound', new Uint8Array([0, 255, 10]), null, { requestId: ' tùrn-1 ' }),
    request: {
      method: 'POST',
      path: '/v1/sound',
      body: new Uint8Array([0, 255, 10]),
      headers: { 'content-type': 'application/octet-stream', 'x-request-id': 'trn-1' },
    },
    record: undefined,
  },
  {
    name: 'sends a text that ends in half an emoji',
    // The emoji takes two UTF-16 units, so a cut at 4 keeps "hi " and the emoji's first half.
    // encodeURIComponent would throw on that half alone.
    call: (api) => api.get('/v1/cards', null, { query: { q: 'hi 😀'.slice(0, 4) } }),
    request: { method: 'GET', path: '/v1/cards', query: { q: 'hi \ufffd' } },
    record: undefined,
  },
]);

describe('with a gateway that fails', () => {
  let gateway: Gateway;
  const heard: string[] = [];
  // A function, because the gateway exists only once beforeAll has run. The options come last, so
  // that a test can replace the token or the transport.
  const api = (options: Partial<HttpClientOptions> = {}) =>
    testContext(gateway, {
      onUnauthorized: () => heard.push('unauthorized'),
      onBlocked: () => heard.push('blocked'),
      ...options,
    }).api;

  beforeAll(async () => {
    gateway = await startGateway();
  });
  beforeEach(() => {
    gateway.reset();
    // Emptied in place, since the callbacks write into this same array.
    heard.length = 0;
  });
  afterAll(() => gateway.close());

  it.each([
    ['first', 1],
    ['next', 0],
  ])('keeps a failure for upload only while its session lasts (the token is now the %s)', async (later, kept) => {
    keepDiagnostics([]);
    let token = 'first';
    gateway.answer({ status: 500 });
    // The client reads the token before post returns its promise, so the request belongs to
    // "first" even when the next line changes the token. With "next", the failure is marked as one
    // of an ended session, and nothing is kept.
    const request = api({ getToken: () => token }).post('/v1/x', {}, null);
    token = later;
    await request.catch((error: unknown) => logFailure('x', error));
    expect(pendingDiagnostics()).toHaveLength(kept);
  });

  // Each row gives the answer, the members that the failure must have, and the callbacks in the
  // order in which they are told.
  it.each<[string, GatewayAnswer, object, string[]]>([
    [
      'a known code, with its facts',
      { status: 422, json: refusal('too_short', { message: 'short', params: { min_words: 50 } }) },
      { code: 'too_short', gatewayCode: 'too_short', status: 422, message: 'short', params: { min_words: 50 } },
      [],
    ],
    [
      'an unknown code',
      { status: 409, json: refusal('odd', { message: 'why' }) },
      { code: 'server_error', message: 'why' },
      [],
    ],
    [
      'a finished conversation',
      { status: 409, json: refusal('conversation_finished') },
      { code: 'conversation_finished' },
      [],
    ],
    ['a locked step of the path', { status: 403, json: refusal('path_locked') }, { code: 'path_locked' }, []],
    ['a page instead of JSON', { status: 502, text: '<html>' }, { code: 'server_error', params: {}, status: 502 }, []],
    ['maintenance', { status: 503, json: refusal('maintenance') }, { code: 'maintenance' }, ['blocked']],
    [
      'a 401 that speaks of maintenance',
      { status: 401, json: refusal('maintenance') },
      { code: 'unauthorized', message: 'unauthorized' },
      ['blocked', 'unauthorized'],
    ],
    ['no JSON', { text: 'hello' }, { code: 'bad_response', message: 'GET /v1/cards: response is not JSON' }, []],
    [
      'a member of the wrong kind',
      { json: { word_id: 'w1', tags: ['a', 1] } },
      { code: 'bad_response', message: expect.stringMatching(/^GET \/v1\/cards: tags\.1: ./) },
      [],
    ],
    ['a list', { json: [] }, { code: 'bad_response', message: expect.stringMatching(/^GET \/v1\/cards: /) }, []],
  ])('reports %s', async (_case, answer, failure, calls) => {
    gateway.answer(answer);
    await expect(api().get('/v1/cards', card)).rejects.toMatchObject(failure);
    expect(heard).toEqual(calls);
    // A refusal or an unreadable answer is no network failure, so even a read goes out just once.
    expect(gateway.requests).toHaveLength(1);
  });

  it('lets a request without a token fail in silence', async () => {
    // The first answer meets the request without a token, the second the one that keeps the block
    // to itself.
    gateway.answer({ status: 401 }, { status: 503, json: refusal('maintenance') });
    await expect(api().get('/v1/x', null, { auth: false })).rejects.toMatchObject({ code: 'unauthorized' });
    await expect(api().get('/v1/x', null, { reportsBlock: false })).rejects.toMatchObject({ code: 'maintenance' });
    expect(gateway.requests[0]?.headers.authorization).toBeUndefined();
    expect(heard).toEqual([]);
  });

  it.each([
    ['an earlier token', 'old', 'new', []],
    ['a token that is gone by now', 'old', null, []],
    ['a time before the sign-in', null, 'new', []],
    ['the current token', 'old', 'old', ['unauthorized']],
    ['nobody, while nobody is signed in', null, null, []],
  ])('hears a 401 that belongs to %s', async (_case, before, after, calls) => {
    // The token changes after 10 ms and the answer comes after 20, so the 401 arrives when `after`
    // already holds. Only a token that was sent and is still the current one may be reported.
    gateway.answer({ status: 401, delayMs: 20 });
    let token = before;
    const call = api({ getToken: () => token }).get('/v1/x', null);
    setTimeout(() => {
      token = after;
    }, 10);
    await expect(call).rejects.toMatchObject({ code: 'unauthorized' });
    expect(heard).toEqual(calls);
  });

  it('sends nothing in the name of nobody while the token cannot be read', async () => {
    // The first look at the token gives undefined, later ones give "t". So the first post fails
    // before anything is sent, and the second goes out with the token.
    const getToken = jest.fn<string | undefined, []>().mockReturnValueOnce(undefined).mockReturnValue('t');
    await expect(api({ getToken }).post('/v1/x', {}, null)).rejects.toMatchObject({ code: 'network' });
    expect(gateway.requests).toHaveLength(0);
    await api({ getToken }).post('/v1/x', {}, null);
    expect(gateway.requests[0]?.headers.authorization).toBe('Bearer t');
  });

  it.each<[string, Transport]>([
    ['the answer', never],
    ['the body', async () => ({ status: 200, headers: new Headers(), text: never })],
  ])('times out while it waits for %s, and repeats only reads', async (_case, slow) => {
    const timeout = { code: 'network', message: 'timeout' };
    const fetchImpl = jest.fn(slow);
    await expect(api({ fetchImpl }).post('/v1/cards', {}, card, { timeoutMs: 10 })).rejects.toMatchObject(timeout);
    expect(fetchImpl).toHaveBeenCalledTimes(1);
    await expect(api({ fetchImpl }).get('/v1/cards', card, { timeoutMs: 10 })).rejects.toMatchObject(timeout);
    // One call for the post and two for the read, which is repeated after its time-out: 1 + 2 = 3.
    expect(fetchImpl).toHaveBeenCalledTimes(3);
  });

  it.each([200, 202, 204])('takes an empty %i for nothing only where nothing may be answered', async (status) => {
    // One answer for each of the two reads. Empty text is not JSON, so the plain schema fails with
    // bad_response, a code that isn't repeated.
    gateway.answer({ status }, { status });
    await expect(api().get('/v1/cards', orNothing(card))).resolves.toBeUndefined();
    await expect(api().get('/v1/cards', card)).rejects.toMatchObject({ code: 'bad_response' });
  });

  it('knows a refusal by its status when its body never comes', async () => {
    // The wait for the body ends after 10 ms and counts as empty text. The status alone then gives
    // the code and reports the refused token.
    const fetchImpl = async () => ({ status: 401, headers: new Headers(), text: never });
    await expect(api({ fetchImpl }).get('/v1/x', null, { timeoutMs: 10 })).rejects.toMatchObject({
      code: 'unauthorized',
    });
    expect(heard).toEqual(['unauthorized']);
  });

  it('reads once more after a broken connection', async () => {
    // The drop fails as "network", so the read goes out again and takes the second answer.
    gateway.answer({ drop: true }, { json: { word_id: 'w1' } });
    await expect(api().get('/v1/cards', card)).resolves.toEqual({ wordId: 'w1', tags: [] });
  });

  it.each([null, 'next'])('doesn’t repeat a read of a session that has ended, with the token now %s', async (next) => {
    // The 401 waits for a second request that must not come. A repeated read would raise the count
    // to 2 and, with the token "next", put "unauthorized" in the list.
    gateway.answer({ drop: true }, { status: 401 });
    let token: string | null = 'old';
    const call = api({ getToken: () => token }).get('/v1/x', null);
    token = next;
    await expect(call).rejects.toMatchObject({ code: 'network' });
    expect([gateway.requests.length, heard]).toEqual([1, []]);
  });

  it('takes the time from the gateway, whatever the phone’s clock says', async () => {
    const hourAhead = new Date(Date.now() + 3_600_000).toUTCString();
    // "soon" is no date and must not upset the clock that the twenty real dates then set.
    for (const date of ['soon', ...Array(20).fill(hourAhead)]) {
      gateway.answer({ headers: { date } });
      await api().get('/v1/x', null);
    }
    // With the phone's clock at 0, a time taken from it alone would lie decades too early. The
    // result must lie within the minute after the date that the gateway gave.
    const clock = jest.spyOn(Date, 'now').mockReturnValue(0);
    const late = gatewayNow() - Date.parse(hourAhead);
    clock.mockRestore();
    expect(late).toBeGreaterThanOrEqual(0);
    expect(late).toBeLessThan(60_000);
  });

  it('identifies the app and the device in plain ASCII', async () => {
    // Without Đ, ệ and ạ the model begins with "in thoi ", which is 8 characters. A header value
    // is cut at 80, so 72 of the 100 x's remain. The null updateId gives no header.
    await api({
      appVersion: '1.2.3',
      ota: { runtimeVersion: 'r1', updateId: null },
      device: { platform: 'android', model: `Điện thoại ${'x'.repeat(100)}`, osVersion: '15' },
    }).get('/v1/x', null);
    expect(gateway.requests[0]?.headers).toMatchObject({
      'x-app-version': '1.2.3',
      'x-app-runtime': 'r1',
      'x-platform': 'android',
      'x-device-model': `in thoi ${'x'.repeat(72)}`,
      'x-os-version': '15',
    });
    expect(gateway.requests[0]?.headers).not.toHaveProperty('x-app-update');
  });
});

it('gives a long take a long time', () => {
  // Twice the take's 30,000 ms is 60,000; the other 25,000 is the slow time-out configured here.
  expect(uploadTimeoutMs(30_000)).toBe(85_000);
  expect(new ServiceError('network')).toMatchObject({ message: 'network', params: {} });
});
