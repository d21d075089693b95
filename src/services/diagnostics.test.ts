/*
 * Follows failures from being logged, through the stored queue, to the upload. Storage, the token
 * store and the queue are the real modules; only the sending service, the app's state and the
 * console are replaced. The queue and the token are set anew before each test, because both
 * outlive a single one.
 */
import { KEYS, storage } from '@/core/storage';
import { standInAppState } from '@/platform/testing/stand-in-app-state';
import type { Take } from '@/sound/device.types';
import { flushDiagnostics, startDiagnosticsSync } from './diagnostics';
import type { DiagnosticsEvent } from './diagnostics.types';
import { logEvent, logFailure, pendingDiagnostics } from './diagnostics-log';
import { ServiceError } from './errors';
import { GatewayError } from './http/transport/client';
import { notifySignedIn } from './session-handlers';
import { clearToken, setToken } from './token-store';

/**
 * Jest lifts `jest.mock` above the imports and lets its factory use outer variables only if their
 * names start with "mock". The arrow function in the factory reads this one when something is
 * sent, by which time it exists.
 */
const mockSend = jest.fn<Promise<void>, [DiagnosticsEvent[]]>();
jest.mock('.', () => ({ services: { diagnostics: { send: (events: DiagnosticsEvent[]) => mockSend(events) } } }));

const setAppState = standInAppState();
const latest = () => pendingDiagnostics().at(-1);
const fill = (count: number) => {
  for (let index = 0; index < count; index += 1) logFailure(`event.${index}`, new Error('x'));
};

beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  storage.remove(KEYS.diagnostics);
  mockSend.mockReset().mockResolvedValue();
  setToken('a');
});
afterEach(() => jest.restoreAllMocks());

describe('what is recorded', () => {
  it('describes a refusal of the gateway and the take that it was about', () => {
    // Duration and noise are rounded, to 813 and -52.4. The infinite speech level becomes
    // undefined, which JSON leaves out, so the strict comparison expects no `speechDb` at all.
    const take: Take = {
      uri: null,
      durationMs: 812.6,
      verdict: 'tooQuiet',
      summary: { noiseDb: -52.44, speechDb: Number.NEGATIVE_INFINITY, snrDb: 0, windows: 3 },
    };
    // The comma disappears with the address, because the pattern runs up to the next space.
    const error = new GatewayError('audio_quality', 422, 'sent by lan@example.com, today', { flags: ['noisy'] });
    logFailure('lab.assess', error, take);
    expect(latest()).toStrictEqual({
      where: 'lab.assess',
      code: 'audio_quality',
      status: 422,
      message: 'sent by [email] today',
      params: { flags: ['noisy'] },
      take: { durationMs: 813, verdict: 'tooQuiet', noiseDb: -52.4, hasUri: false },
      at: expect.stringMatching(/^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d\.\d{3}Z$/),
    });
  });

  it.each<[string, unknown, Partial<DiagnosticsEvent>]>([
    ['a status that is none', Object.assign(new Error('x'), { status: 1000 }), { code: 'Error', status: undefined }],
    [
      'an address at the end',
      new Error(`${'x '.repeat(145)}lan@example.com ok`),
      { message: `${'x '.repeat(145)}[email] ok` },
    ],
    ['a text', 'broken', { message: 'broken', code: undefined }],
    ['nothing', null, { message: 'null' }],
    [
      'a fact that holds an address',
      new ServiceError('server_error', 'm', { of: { mail: 'a@b.vn' } }),
      { params: { of: { mail: '[email]' } } },
    ],
    ['too many facts', new ServiceError('server_error', 'm', { all: 'x '.repeat(600) }), { params: undefined }],
    ['facts that are no JSON', new ServiceError('server_error', 'm', { big: 1n }), { params: undefined }],
  ])('bounds and masks %s', (_case, error, event) => {
    logFailure('x'.repeat(70), error);
    expect(latest()).toMatchObject({ where: 'x'.repeat(60) });
    // Compared one by one because `toMatchObject` would fail on an expected undefined whose key is
    // absent from the stored event.
    for (const [name, value] of Object.entries(event))
      expect([name, latest()?.[name as 'code']]).toEqual([name, value]);
  });

  it('takes no time over a long text without spaces, and shows no half of an address', () => {
    const start = performance.now();
    logFailure('a', new Error('x'.repeat(1_000_000)));
    expect(performance.now() - start).toBeLessThan(500);
    // Each address takes 243 characters with its space, so the cut at 2000 leaves eight whole ones
    // and 56 letters of the ninth. Those letters have no "@" and can't be masked; they must be
    // dropped with the last word.
    const address = `${'a'.repeat(230)}@example.com `;
    logFailure('a', new Error(address.repeat(20)));
    expect(latest()?.message).toMatch(/^(\[email\] ?)+$/);
  });

  it('gives a stack the room that is left', () => {
    const stack = `Error: a@b.vn\n${'at f (x.js:1:1)\n'.repeat(200)}`;
    // `from` is in both the error's params and the extra facts: the extra one wins, and `kept`
    // survives beside it.
    logEvent('crash', new ServiceError('server_error', 'm', { from: 'error', kept: 1 }), { from: 'extra', stack });
    expect(latest()?.params).toMatchObject({
      from: 'extra',
      kept: 1,
      stack: expect.stringMatching(/^Error: \[email\]\nat f/),
    });
    // Measured as JSON, where each line end takes two characters: the stack is trimmed once more
    // for these, and so ends a little below the limit.
    const length = JSON.stringify(latest()?.params).length;
    expect([length > 950, length <= 1000]).toEqual([true, true]);

    // The note alone makes 951 characters of JSON. After the margin of 12 that leaves 37, below
    // the shortest stack worth keeping, so the stack is left out whole.
    logEvent('crash', new Error('m'), { note: 'x '.repeat(470), stack });
    expect(latest()?.params).toEqual({ note: 'x '.repeat(470) });
    logEvent('crash', new Error('m'), {});
    expect(latest()?.params).toEqual({});
  });

  it('keeps the newest fifty, and starts anew from a broken queue', () => {
    // Records event.0 to event.50, of which the oldest falls out.
    fill(51);
    expect([pendingDiagnostics().length, pendingDiagnostics()[0]?.where]).toEqual([50, 'event.1']);
    storage.set(KEYS.diagnostics, '{"a"');
    fill(1);
    expect(pendingDiagnostics()).toHaveLength(1);
  });
});

describe('the upload', () => {
  it('sends a full queue in three batches, once', async () => {
    fill(50);
    // The second call joins the upload that the first one started, so nothing is sent twice.
    await Promise.all([flushDiagnostics(), flushDiagnostics()]);
    expect(mockSend.mock.calls.map(([events]) => events.length)).toEqual([20, 20, 10]);
    expect(storage.getText(KEYS.diagnostics)).toBeUndefined();
  });

  it('keeps what was recorded while it sent', async () => {
    fill(1);
    // The first send succeeds and removes only its own batch. The next round finds the late event,
    // fails to send it, and leaves it queued.
    mockSend.mockImplementationOnce(async () => logFailure('late', new Error('x')));
    mockSend.mockRejectedValueOnce(new ServiceError('network'));
    await flushDiagnostics();
    expect(pendingDiagnostics().map(({ where }) => where)).toEqual(['late']);
  });

  it.each([
    ['drops what the gateway calls invalid', new ServiceError('validation_error'), 0],
    ['keeps what could not be sent', new ServiceError('network'), 3],
  ])('%s', async (_case, error, left) => {
    fill(3);
    mockSend.mockRejectedValueOnce(error);
    await flushDiagnostics();
    expect([mockSend.mock.calls.length, pendingDiagnostics().length]).toEqual([1, left]);
  });

  it('waits for a sign-in, and runs whenever the app comes to the front', async () => {
    clearToken();
    fill(1);
    const stop = startDiagnosticsSync();
    // Joins the upload begun at the start, which ends without sending because there is no token.
    await flushDiagnostics();
    expect(mockSend).not.toHaveBeenCalled();

    setToken('b');
    notifySignedIn();
    await flushDiagnostics();
    expect(mockSend).toHaveBeenCalledTimes(1);

    fill(1);
    setAppState('background');
    setAppState('active');
    await flushDiagnostics();
    expect(mockSend).toHaveBeenCalledTimes(2);
    stop();
    fill(1);
    setAppState('active');
    // Lets any upload that was wrongly started get as far as sending. Awaiting `flushDiagnostics`
    // here would send the event itself.
    await new Promise((done) => setTimeout(done));
    expect(mockSend).toHaveBeenCalledTimes(2);
  });
});
