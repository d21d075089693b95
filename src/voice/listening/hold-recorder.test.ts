import { applyRemoteConfig } from '@/core/remote-config';
import { standInAppState } from '@/platform/testing/stand-in-app-state';
import { RecorderError } from '@/sound/recorder/recorder-error';
import { standInRecorder } from '@/sound/testing/stand-in-recorder';
import { createHoldRecorder, type HoldOptions, type HoldView, IDLE } from './hold-recorder';

jest.mock('@/platform/haptics', () => ({ tick: () => {} }));

/**
 * Spread last, the given options can also take a callback away by passing undefined. Reports keep
 * their order as [name, ...values], which lets a test prove that something was told once, or not
 * at all. The view is handed out as a function because each change replaces the object.
 */
function setUp(options: Partial<HoldOptions> = {}) {
  const { device, recorder } = standInRecorder();
  const reports: unknown[][] = [];
  const report =
    (name: string) =>
    (...values: unknown[]) => {
      reports.push([name, ...values]);
    };
  let view: HoldView = IDLE;
  const hold = createHoldRecorder(
    {
      recorder,
      maxMs: 5000,
      onComplete: report('complete'),
      onTooShort: report('tooShort'),
      onBadTake: report('badTake'),
      onError: report('error'),
      ...options,
    },
    (next) => {
      view = next;
    },
  );
  return { device, hold, reports, view: () => view };
}

type Rig = ReturnType<typeof setUp>;

const setAppState = standInAppState();
/**
 * The async variant also lets promise callbacks run between timers, and the recorder needs both:
 * its steps wait on promises as well as on the clock. Date.now moves along with it.
 */
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);

beforeEach(() => {
  jest.useFakeTimers();
});
afterEach(() => {
  applyRemoteConfig({});
  jest.useRealTimers();
});

it('records from the press to the release', async () => {
  const { device, hold, reports, view } = setUp();
  expect(hold.start()).toBe(true);
  expect(view()).toEqual({ ...IDLE, preparing: true });
  await pass(50);
  expect(view()).toEqual({ ...IDLE, recording: true });
  // Levels reach the view only with the next 100 ms tick. Of these 20 values, the newest 18 are
  // kept.
  for (let count = 0; count < 20; count += 1) device.hear(-20);
  await pass(1000);
  expect(view().elapsedMs).toBe(1000);
  expect(view().levels).toHaveLength(18);

  const releasedAt = Date.now();
  const finished = hold.finish();
  expect(view()).toEqual({ ...IDLE, isHandingOver: true });
  await pass(50);
  await finished;
  expect(view()).toEqual(IDLE);
  // The hold lasted 1000 ms, but a duration measured by the take goes before it, hence 3000. The
  // time of release is taken before the wait for the recorder.
  expect(reports).toEqual([['complete', 3000, expect.objectContaining({ uri: 'file:///take.wav' }), releasedAt]]);
});

it.each([
  [999, 'cancel', 'tooShort'],
  [1000, 'stop', 'complete'],
])('counts a hold of %i ms: %s', async (heldMs, last, outcome) => {
  const { device, hold, reports } = setUp();
  hold.start();
  // The 50 ms of opening don't count, so the hold itself is exactly 999 or 1000 ms. The shortest
  // hold that counts is included: at 1000 the take is stopped and kept, one less and it is
  // cancelled.
  await pass(50 + heldMs);
  void hold.finish();
  await pass(100);
  expect(device.log).toEqual(['start', last]);
  expect(reports.map(([name]) => name)).toEqual([outcome]);
});

it.each([
  ['tooShort', {}, 'tooShort'],
  ['tooQuiet', {}, 'badTake'],
  ['tooNoisy', { onBadTake: undefined }, 'complete'],
] as const)('reports a take that is %s', async (verdict, options, outcome) => {
  const { device, hold, reports } = setUp({
    ...options,
    onComplete: () => {
      reports.push(['complete']);
    },
  });
  device.verdict = verdict;
  hold.start();
  await pass(2000);
  void hold.finish();
  await pass(100);
  expect(reports.map(([name]) => name)).toEqual([outcome]);
});

it.each([
  ['a call or another app comes up', () => setAppState('background')],
  ['the system takes the touch away', ({ hold }: Rig) => hold.interrupt()],
  ['the microphone was pulled out before the end', ({ device }: Rig) => Object.assign(device, { isCutOff: true })],
])('throws away what the learner has not finished, and tells so until the next press, when %s', async (_, happen) => {
  const rig = setUp();
  const { device, hold, reports, view } = rig;
  hold.start();
  await pass(2000);
  happen(rig);
  // After interrupt() the press is no longer held, and this release returns at once. With the
  // microphone pulled out, it is the release itself that asks for the take and meets the failure.
  void hold.finish();
  await pass(100);
  expect([reports, view(), device.isOpen()]).toEqual([[], { ...IDLE, isInterrupted: true }, false]);
  expect(hold.start()).toBe(true);
  expect(view().isInterrupted).toBe(false);
});

it.each([
  ['lets go', false, 'tooShort'],
  ['taps again', true, 'endedTooSoon'],
] as const)('gives up a microphone that is not open yet when the learner %s', async (_, isTap, code) => {
  const { device, hold, reports } = setUp();
  hold.start();
  await pass(10);
  void hold.finish(isTap);
  // The second release must do nothing: the first has already marked the press as no longer held,
  // so the microphone is cancelled once and one report is made.
  void hold.finish(isTap);
  expect(device.log).toEqual(['start', 'cancel']);
  await pass(100);
  expect(device.log).toEqual(['start', 'cancel']);
  expect(reports).toEqual([['tooShort', new RecorderError(code)]]);
});

it.each([
  ['refused', new RecorderError('permission'), ['error']],
  ['allowed', null, []],
])('has a microphone %s while the system’s question takes the touch away', async (_, failure, outcome) => {
  const { device, hold, reports, view } = setUp();
  hold.start();
  await pass(10);
  device.failure = failure;
  // Giving up still waits for the answer to the opening, otherwise a refusal would go unheard. If
  // it is allowed, nothing had been recorded yet, so the view doesn't call the take interrupted.
  void hold.interrupt();
  await pass(100);
  expect([reports.map(([name]) => name), view(), device.isOpen()]).toEqual([outcome, IDLE, false]);
});

it('takes the next press while the microphone of a tap is still opening', async () => {
  const { hold, reports, view } = setUp();
  hold.start();
  await pass(10);
  void hold.finish();
  // A press that was given up doesn't block the next one. Its own "too short" is then dropped,
  // because by the time it would be told, another press has taken its place.
  expect(hold.start()).toBe(true);
  await pass(2000);
  expect(view().recording).toBe(true);
  void hold.finish();
  await pass(100);
  expect(reports.map(([name]) => name)).toEqual(['complete']);
});

it.each([
  ['let go', true],
  ['still held', false],
])(
  'tells once of a refusal when the learner has pressed again before the question came up, and %s',
  async (_, isOver) => {
    const { device, hold, reports, view } = setUp();
    device.failure = new RecorderError('permission');
    hold.start();
    await pass(10);
    void hold.finish();
    hold.start();
    await pass(10);
    if (isOver) void hold.finish();
    // At 55 ms the first request has been refused, and that refusal also drops the second press.
    // The failure is cleared afterwards to show that nothing records or reports later, even with
    // the microphone allowed.
    await pass(35);
    device.failure = null;
    await pass(2000);
    expect([reports.map(([name]) => name), view(), device.isOpen()]).toEqual([['error'], IDLE, false]);
  },
);

it('drops the take of the last item, but not what is being said about the new one', async () => {
  const { hold, reports } = setUp();
  hold.start();
  await pass(2000);
  void hold.finish();
  // The press is already released, so it is forgotten here and its take finds nobody to report to.
  // Further down the button is still held, and the same call leaves the recording alone.
  hold.leaveItem();
  await pass(100);
  expect(reports).toEqual([]);

  hold.start();
  await pass(100);
  hold.leaveItem();
  await pass(2000);
  void hold.finish();
  await pass(100);
  expect(reports.map(([name]) => name)).toEqual(['complete']);
});

it('refuses a press until the last take is done with the recorder', async () => {
  const { device, hold, reports } = setUp();
  hold.start();
  await pass(2000);
  expect(hold.start()).toBe(false);
  void hold.finish();
  expect(hold.start()).toBe(false);
  // Returns at once, since the press was released above. The log shows that the recorder was
  // stopped just once.
  await hold.finish();
  expect(device.log).toEqual(['start', 'stop']);
  await pass(50);
  expect(reports).toHaveLength(1);
  expect(hold.start()).toBe(true);

  // Disabling the button in the middle of a hold doesn't end it; only the next press is refused.
  hold.setOptions({ maxMs: 5000, onComplete: () => {}, disabled: true });
  await pass(2000);
  void hold.finish();
  await pass(100);
  expect(hold.start()).toBe(false);
});

it('releases by itself at the time limit', async () => {
  const { hold, reports, device } = setUp({ maxMs: 2050 });
  // With no duration from the take, the time of the hold is reported, cut to the limit. Ticks come
  // every 100 ms, so the one at 2000 is still below 2050 and the one at 2100 releases: 2100
  // becomes 2050.
  device.durationMs = 0;
  hold.start();
  await pass(50 + 2050);
  expect(reports).toEqual([]);
  await pass(100);
  expect(reports).toMatchObject([['complete', 2050, {}, expect.any(Number)]]);
});

it.each([0, 2000])('tells once why the recorder fails, whether it is released after %i ms or not', async (heldMs) => {
  const { device, hold, reports, view } = setUp();
  const failure = new RecorderError('permission');
  device.failure = failure;
  hold.start();
  await pass(heldMs);
  // Both run together because the release waits for timers that only pass() moves. After 0 ms the
  // refusal arrives while the press is being given up and replaces "too short"; after 2000 ms it
  // has long been told, and the release finds no press.
  await Promise.all([hold.finish(), pass(100)]);
  expect(reports).toEqual([['error', failure]]);
  expect(view()).toEqual(IDLE);

  device.failure = null;
  expect(hold.start()).toBe(true);
  await pass(2000);
  device.failure = new Error('lost');
  await Promise.all([hold.finish(), pass(100)]);
  expect(reports.at(-1)).toEqual(['error', expect.objectContaining({ code: 'unavailable', message: 'lost' })]);
});

it.each([10, 2000])('closes the microphone when the screen closes after %i ms', async (ms) => {
  const { device, hold, reports } = setUp();
  hold.start();
  await pass(ms);
  hold.drop();
  // Before the next screen can start its own recording.
  expect(device.log).toEqual(['start', 'cancel']);
  await pass(200);
  expect(device.log).toEqual(['start', 'cancel']);
  expect(reports).toEqual([]);
});

it('takes the time of a hold without a recorder', async () => {
  // A hold of 700 ms would be too short under the default limit, as the 999 ms case shows. The
  // config is shared by the tests, so it is reset after each one.
  applyRemoteConfig({ min_hold_ms: 500 });
  const { hold, reports, view } = setUp({ recorder: undefined, maxMs: 1000 });
  hold.start();
  expect(view().recording).toBe(true);
  await pass(700);
  await hold.finish();
  expect(reports).toMatchObject([['complete', 700, { uri: null, durationMs: 700, verdict: 'ok' }, expect.any(Number)]]);
});

it.each([0, 2000])('keeps quiet about a recording that was cancelled elsewhere after %i ms', async (ms) => {
  const { device, hold, reports, view } = setUp();
  hold.start();
  await pass(ms);
  device.failure = new RecorderError('cancelled');
  await pass(100);
  await Promise.all([hold.finish(), pass(100)]);
  // The values are read from left to right, so the view is taken before start() changes it.
  expect([reports, view(), hold.start()]).toEqual([[], IDLE, true]);
});
