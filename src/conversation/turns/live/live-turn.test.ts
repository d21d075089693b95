/*
 * Drives a live turn against a mocked transport under fake timers, from the first audio to its
 * outcome or its fallback. `setUp` builds the turn and its helpers; a test feeds sound through
 * `say`, closes the turn with `end` and reads `result`, which also runs the timers down. The calls
 * recorded by the mocks then show what the gateway was told, and in which order.
 */
import { ServiceError } from '@/services/errors';
import { createLiveTurn, type LiveTurnOptions, liveOrFile } from './live-turn';

const OUTCOME = { kind: 'reply' };
const SPEECH = { startMs: 0, endMs: 900 };
const missing = (list: unknown) =>
  new ServiceError('validation_error', '', { reason: 'chunks_missing', missing: list });
/**
 * Gives a function for a mock to call: the delay begins with that call, not when the table of
 * cases is built.
 */
const after = (ms: number, settle: () => unknown) => () => new Promise((done) => setTimeout(done, ms)).then(settle);
const failAfter = (ms: number, error: Error) => after(ms, () => Promise.reject(error));

/** A stream in which each sample tells the millisecond that it belongs to. */
const audio = (fromMs: number, toMs: number) =>
  new Uint8Array(Int16Array.from({ length: (toMs - fromMs) * 16 }, (_, at) => fromMs + Math.floor(at / 16)).buffer);

/**
 * At the default rate of 16,000 a millisecond takes 32 bytes, so the chunks of 200 ms have 6400
 * bytes.
 */
function setUp(options: Partial<LiveTurnOptions> = {}) {
  const transport = {
    chunk: jest.fn().mockResolvedValue(undefined),
    heard: jest.fn().mockResolvedValue(null),
    commit: jest.fn().mockResolvedValue(OUTCOME),
    cancel: jest.fn().mockResolvedValue(undefined),
  };
  const onText = jest.fn();
  const base = { transport, sessionId: 's', requestId: 'l-1', chunkMs: 200, wantHeard: true, onText };
  const live = createLiveTurn({ ...base, ...options });
  const say = (fromMs: number, toMs: number) => {
    for (let ms = fromMs; ms < toMs; ms += 100) live.push(audio(ms, ms + 100));
  };
  const sentNumbers = () => transport.chunk.mock.calls.map(([, , n]) => n);
  /** The outcome, or the reason of the fallback, or the code of the failure. */
  async function result() {
    // The catch is attached before the timers run, so a failure on the way is already handled. The
    // prefix keeps a passed-on "network" error apart from the fallback of the same name.
    const settled = live.outcome().catch((error) => error.reason ?? `fails: ${error.code}`);
    await jest.runAllTimersAsync();
    return settled;
  }
  return { live, transport, onText, say, sentNumbers, result };
}

beforeEach(() => jest.useFakeTimers());

// The upload should begin 400 ms before the speech, but not before what is held. 100 - 400 gives
// 0; 950 - 400 gives 550, inside the buffer from 500 to 600. In the last case 3000 of 5000 ms are
// kept, so the wanted 600 becomes 2000.
it.each([
  ['near the beginning', 1000, 100, 0],
  ['in the middle of a buffer', 1000, 950, 550],
  ['longer ago than what is kept', 5000, 1000, 2000],
])('uploads from just before speech that began %s, without a gap', async (_, heldMs, startMs, fromMs) => {
  const { live, transport, say, result } = setUp({ spoken: () => 'l1' });
  say(0, heldMs);
  expect(transport.chunk).not.toHaveBeenCalled();
  live.begin(startMs);
  say(heldMs, heldMs + 300);
  // Half a sample is cut to nothing, and sound after `end` is ignored; either would spoil the
  // comparison below.
  live.push(new Uint8Array(1));
  live.end({ startMs, endMs: heldMs + 200 });
  say(0, 100);

  expect(await result()).toBe(OUTCOME);
  const chunks: Uint8Array[] = transport.chunk.mock.calls.map((call) => call[3]);
  // Each sample carries its millisecond, so equality rules out lost, doubled and swapped pieces.
  expect(Buffer.concat(chunks).equals(audio(fromMs, heldMs + 300))).toBe(true);
  expect(new Set(chunks.slice(0, -1).map(({ length }) => length))).toEqual(new Set([6400]));
  // Times in the commit count from the first uploaded byte. Speech from 1000 with an upload from
  // 2000 would start at -1000, and is held at 0.
  const span = { speechStartMs: Math.max(0, startMs - fromMs), speechEndMs: heldMs + 200 - fromMs };
  expect(transport.commit).toHaveBeenCalledWith('s', live.tid, { chunks: chunks.length, ...span, spoken: 'l1' }, 'l-1');
});

it('sends four chunks at a time, commits ahead of them, and shows no text that is out of date', async () => {
  const { live, transport, onText, say, sentNumbers } = setUp();
  // Chunks 1 to 3 answer at 100 ms, chunk 0 at 150. By then the text of chunk 3 is out, so "part
  // 0" is dropped.
  transport.chunk.mockImplementation((_s, _t, n) => after(n === 0 ? 150 : 100, () => ({ text: `part ${n}` }))());
  transport.heard.mockResolvedValue('all of it');
  live.begin(0);
  say(0, 2000);
  expect(sentNumbers()).toEqual([0, 1, 2, 3]);
  await jest.advanceTimersByTimeAsync(160);
  live.end(SPEECH);
  // At 160 ms chunks 4 to 7 are on their way and 8 and 9 still queue, yet the commit is out. From
  // then on partial texts are dropped, so parts 4 to 9 don't appear below.
  expect(transport.commit).toHaveBeenCalledTimes(1);
  await jest.runAllTimersAsync();
  expect(onText.mock.calls).toEqual([...[1, 2, 3].map((n) => [`part ${n}`, false]), ['all of it', true]]);
});

it.each([
  ['once, and may pass', [new Error('broken')], [0, 0], OUTCOME],
  ['twice', [new ServiceError('lane_busy'), new ServiceError('network')], [0, 0], 'chunk_failed'],
  ['for good', [new ServiceError('validation_error')], [0], 'chunk_failed'],
])('deals with a chunk that fails %s', async (_, failures, numbers, expected) => {
  const { live, transport, say, sentNumbers, result } = setUp();
  for (const failure of failures) transport.chunk.mockRejectedValueOnce(failure);
  live.begin(0);
  say(0, 200);
  // Lets the resend, 300 ms after the first failure, finish before the end. The commit looks only
  // at failures known by then, so an earlier end would let it go out.
  await jest.runAllTimersAsync();
  live.end(SPEECH);
  expect(await result()).toBe(expected);
  expect(sentNumbers()).toEqual(numbers);
});

// The last two columns are the chunks sent again and the number of cancel calls. Giving up after a
// second miss or an early break cancels the turn; "not_found" and errors passed on do not. 1499 ms
// is still below the limit for a fast failure, 1500 is not.
it.each([
  ['names a chunk among nonsense', [failAfter(10, missing([2, 2.5, -1, 99]))], OUTCOME, [2], 0],
  ['names none', [failAfter(10, missing([]))], OUTCOME, [0, 1, 2, 3, 4], 0],
  ['misses chunks twice', [failAfter(10, missing([1])), failAfter(10, missing([1]))], 'chunks_missing', [1], 1],
  [
    'fails after the repair',
    [failAfter(10, missing([1])), failAfter(10, new ServiceError('server_error'))],
    'fails: server_error',
    [1],
    0,
  ],
  ['is unknown', [failAfter(10, new ServiceError('not_found'))], 'unsupported', [], 0],
  ['breaks early', [failAfter(1499, new ServiceError('network'))], 'network', [], 1],
  ['breaks late', [failAfter(1500, new ServiceError('network'))], 'fails: network', [], 0],
])('deals with a commit that %s', async (_, answers, expected, resent, cancels) => {
  const { live, transport, say, sentNumbers, result } = setUp();
  for (const answer of answers) transport.commit.mockImplementationOnce(answer);
  say(0, 1000);
  live.end(SPEECH);
  expect(await result()).toBe(expected);
  // 1000 ms make chunks 0 to 4, so whatever follows the first five uploads belongs to the repair.
  expect(sentNumbers().slice(5)).toEqual(resent);
  expect(transport.cancel).toHaveBeenCalledTimes(cancels);
  expect(transport.heard).toHaveBeenCalledTimes(1);
});

it('does not commit again when it is cancelled during the repair', async () => {
  const { live, transport, say, result } = setUp();
  transport.commit.mockRejectedValueOnce(missing([0]));
  transport.chunk.mockImplementation(after(100, () => undefined));
  say(0, 200);
  live.end(SPEECH);
  // The repair waits 100 ms for the first upload of chunk 0, then sends it again. At 150 ms that
  // second upload is under way.
  await jest.advanceTimersByTimeAsync(150);
  live.cancel();
  live.cancel();
  expect(await result()).toBe('chunks_missing');
  expect([transport.commit.mock.calls.length, transport.cancel.mock.calls.length]).toEqual([1, 1]);
});

it('leaves a turn without sound to the whole take, and tells the gateway nothing', async () => {
  const { live, transport } = setUp();
  const onFallback = jest.fn();
  // Without audio the flush yields no chunk, so the turn gives up before the commit, and there is
  // nothing to cancel either.
  live.end(SPEECH);
  expect(await liveOrFile(live, jest.fn().mockResolvedValue('file'), onFallback)).toBe('file');
  expect(onFallback.mock.calls).toMatchObject([[{ reason: 'not_started' }]]);
  for (const call of Object.values(transport)) expect(call).not.toHaveBeenCalled();
});
