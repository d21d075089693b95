/*
 * Runs the recorder, wrapped as screens get it, against a fake device whose state and events lie
 * in `mockDevice`. Time stands still until a test advances it, and sound arrives only through
 * `hear` or a direct call of `mockDevice.sound`. The log shows the order of asking, switching the
 * audio mode, opening and closing, while `sound` is null whenever the microphone is closed. Tests
 * often leave a promise pending on purpose, to let something else happen in the middle of a start,
 * stop or cut.
 */
import type { OnBuffer, OpenCapture } from '@/platform/audio/capture.types';
import { audioFiles } from '@/platform/audio/files';
import type { MicrophonePermission } from '@/platform/audio/microphone.types';
import type { AudioMode } from '@/platform/audio/mode.types';
import type { AudioService, RecorderService } from '../device.types';
import { wrapRecorder } from '../sound-turns';
import { createDeviceRecorder } from './device-recorder';
import { lastTake } from './last-take';
import { sweepTakeFiles } from './take-files';

/** A microphone that tells what happens to it and sounds only when it is told to. */
const mockDevice = {
  log: [] as string[],
  permission: 'granted' as MicrophonePermission | Promise<MicrophonePermission>,
  /** What the learner answers when the system asks. */
  answer: Promise.resolve<MicrophonePermission>('granted'),
  fromHeadset: false,
  hasFocus: false,
  isScreenOn: false,
  failure: null as Error | null,
  sound: null as OnBuffer | null,
};

jest.mock('@/platform/audio/capture', () => ({
  openCapture: (async (onBuffer) => {
    // Thrown before anything is logged or kept, so a failed opening leaves neither an "open" in
    // the log nor a callback in `sound`.
    if (mockDevice.failure) throw mockDevice.failure;
    mockDevice.log.push('open');
    mockDevice.sound = onBuffer;
    return {
      fromHeadset: mockDevice.fromHeadset,
      stop: () => {
        mockDevice.log.push('close');
        mockDevice.sound = null;
      },
    };
  }) satisfies OpenCapture,
}));
jest.mock('@/platform/audio/focus', () => ({
  holdAudioFocus() {
    mockDevice.hasFocus = true;
    return () => {
      mockDevice.hasFocus = false;
    };
  },
}));
jest.mock('@/platform/display/keep-awake', () => ({
  keepAwake() {
    mockDevice.isScreenOn = true;
    return () => {
      mockDevice.isScreenOn = false;
    };
  },
}));
jest.mock('@/platform/audio/mode', () => ({
  setAudioMode: async (mode: AudioMode) => {
    mockDevice.log.push(mode);
  },
}));
jest.mock('@/platform/audio/microphone', () => ({
  // Being async, it also waits for a permission that is itself a promise, which lets a test hold
  // the answer back.
  microphonePermission: async () => mockDevice.permission,
  requestMicrophone: () => {
    mockDevice.log.push('ask');
    return mockDevice.answer;
  },
}));

/**
 * Only these two methods exist; a call of any other would throw.
 */
const silentAudio = { stop: () => {}, stopGuide: () => {} } as AudioService;
/** The recorder as screens get it. */
const createRecorder = () => wrapRecorder(createDeviceRecorder(), silentAudio) as Required<RecorderService>;

/**
 * Amplitudes of 16-bit samples: against a full scale of 32768, 8000 is about -12.2 dB and 10 about
 * -70 dB.
 */
const QUIET = 10;
const LOUD = 8000;

/** A buffer of 100 ms. */
const buffer = (sample: number) =>
  new Uint8Array(Int16Array.from({ length: 1600 }, (_, n) => (n % 2 ? sample : -sample)).buffer);

/**
 * Time passes before each buffer, as a microphone can hand over 100 ms of sound only once they are
 * over. A closed microphone has no callback, so its buffers are dropped.
 */
async function hear(...samples: number[]) {
  for (const sample of samples) {
    await jest.advanceTimersByTimeAsync(100);
    mockDevice.sound?.(buffer(sample), 16_000);
  }
}
const repeat = (sample: number, times: number) => Array<number>(times).fill(sample);

/**
 * Moves the clock while the promise is pending, since whatever waits for a timer would otherwise
 * hang. The empty catch keeps an early rejection from counting as unhandled; the caller still gets
 * it from the returned promise.
 */
async function settled<T>(promise: Promise<T>): Promise<T> {
  promise.catch(() => {});
  await jest.advanceTimersByTimeAsync(1000);
  return promise;
}

// Changes the object in place, because the mocks above hold on to this very one.
beforeEach(() => {
  jest.useFakeTimers();
  Object.assign(mockDevice, {
    log: [],
    permission: 'granted',
    answer: Promise.resolve('granted'),
    fromHeadset: false,
    hasFocus: false,
    isScreenOn: false,
    failure: null,
    sound: null,
  });
});
// Files and the last take outlive a recorder, so they would leak into the next test.
afterEach(() => {
  sweepTakeFiles();
  jest.useRealTimers();
});

// 15 buffers of 100 ms make 1500 ms and 15 windows. The file has a header of 44 bytes and then 32
// bytes per millisecond: 16 samples of two bytes each.
it('records a take, judges it and keeps it in a file of its own', async () => {
  const recorder = createRecorder();
  const levels: number[][] = [];
  await recorder.start((level, band, pcm, rate) => levels.push([level, band, pcm.length, rate]));
  await hear(...repeat(QUIET, 5), ...repeat(LOUD, 10));
  const take = await settled(recorder.stop());

  expect(take).toMatchObject({ durationMs: 1500, verdict: 'ok', summary: { windows: 15 } });
  expect(take.summary.speechDb).toBeCloseTo(-12.2, 1);
  expect(levels).toHaveLength(15);
  expect(levels[14]?.slice(2)).toEqual([3200, 16_000]);
  expect(levels[14]?.[0]).toBeCloseTo(0.955, 2);
  expect(await audioFiles.read(take.uri ?? '')).toHaveLength(44 + 1500 * 32);
  expect(lastTake()).toBe(take);
  expect(mockDevice.log).toEqual(['recording', 'open', 'close', 'playback']);

  await recorder.start();
  await hear(...repeat(LOUD, 10));
  const next = await settled(recorder.stop());
  // A file of its own for each take means that a new one doesn't overwrite sound still in use.
  expect(next.uri).not.toBe(take.uri);
  expect(next.durationMs).toBe(1000);
});

// Two buffers come after the stop. By default the first completes the take, 1000 + 100 ms, and the
// second is ignored; with `atOnce` neither counts.
it.each([
  ['still takes the sound that is on its way when the learner lets go', undefined, 1100],
  ['waits for no further sound when it is told that the take has ended', { atOnce: true }, 1000],
])('%s', async (_, options, durationMs) => {
  const recorder = createRecorder();
  await recorder.start();
  await hear(...repeat(LOUD, 10));
  const stopping = recorder.stop(options);
  await hear(LOUD, LOUD);
  expect(await stopping).toMatchObject({ durationMs });
});

it.each([
  ['undetermined', 'granted', null],
  ['undetermined', 'denied', 'permission'],
  ['denied', 'denied', 'permission'],
] as const)('asks for a microphone that is %s; the answer is %s', async (permission, answer, failure) => {
  Object.assign(mockDevice, { permission, answer: Promise.resolve(answer) });
  const started = settled(createRecorder().start());
  if (failure === null) await started;
  else await expect(started).rejects.toMatchObject({ name: 'RecorderError', code: failure });
  // The log must end at "ask" after a refusal: neither the audio mode nor the microphone is
  // touched.
  expect(mockDevice.log).toEqual(failure === null ? ['ask', 'recording', 'open'] : ['ask']);
});

it('tells why the device cannot record, and is ready for the next try', async () => {
  const recorder = createRecorder();
  mockDevice.failure = new Error('in use');
  await expect(settled(recorder.start())).rejects.toMatchObject({ code: 'unavailable', message: 'in use' });
  // No "open" here, yet the mode goes back to playback, or later sound would stay in recording
  // mode.
  expect(mockDevice.log).toEqual(['recording', 'playback']);
  await expect(settled(recorder.stop())).rejects.toMatchObject({ code: 'unavailable', message: 'not recording' });
  mockDevice.failure = null;
  await recorder.start();
  await hear(LOUD);
  await settled(recorder.stop());
  await expect(settled(recorder.stop())).rejects.toMatchObject({ message: 'not recording' });
});

// The clock has run for 1500 ms without a single buffer, which is a different failure from a short
// take.
it('does not take a dead microphone for a learner who spoke too briefly', async () => {
  const recorder = createRecorder();
  await recorder.start();
  await jest.advanceTimersByTimeAsync(1500);
  await expect(settled(recorder.stop())).rejects.toMatchObject({ code: 'silent' });
  expect(mockDevice.sound).toBeNull();
});

// Only the first write fails. The take then carries its sound in a data URL, which `trim` must be
// able to read like a file: the 1000 ms of speech come out as 2300 ms, surroundings included.
it('keeps the sound of a take at hand when the device has no room for its file', async () => {
  jest.spyOn(audioFiles, 'write').mockImplementationOnce(() => {
    throw new Error('ENOSPC');
  });
  const recorder = createRecorder();
  await recorder.start();
  await hear(...repeat(LOUD, 30));
  const take = await settled(recorder.stop());
  expect(atob(take.uri?.replace('data:audio/wav;base64,', '') ?? '')).toHaveLength(44 + 3000 * 32);
  expect(await recorder.trim(take, { startMs: 1000, endMs: 2000 })).toMatchObject({ durationMs: 2300 });
});

// The buffers stop at 1200 ms and none follows the stop either. The gap of 50 ms is shorter than
// one buffer, so a missing whole buffer before the stop can't be the condition.
it.each([50, 1500])(
  'tells that a take was cut off when the microphone was pulled out %i ms before its end',
  async (ms) => {
    const recorder = createRecorder();
    await recorder.start();
    await hear(...repeat(LOUD, 12));
    await jest.advanceTimersByTimeAsync(ms);
    expect(await settled(recorder.stop())).toMatchObject({ durationMs: 1200, isCutOff: true });
  },
);

// At the stop the clock says 2700 ms but only 1200 were heard. The 15 late buffers fill the gap
// and one more ends the take: 12 + 15 + 1 = 28 buffers, or 2800 ms.
it('takes all the sound that a busy phone brings late and at once', async () => {
  const recorder = createRecorder();
  await recorder.start();
  await hear(...repeat(LOUD, 12));
  await jest.advanceTimersByTimeAsync(1500);
  const stopping = recorder.stop();
  for (let late = 0; late < 15; late += 1) {
    // Lets pending promises run between the buffers without moving the clock, so closing too early
    // would lose some of them.
    await jest.advanceTimersByTimeAsync(0);
    mockDevice.sound?.(buffer(LOUD), 16_000);
  }
  await hear(LOUD, LOUD);
  expect(await stopping).toMatchObject({ durationMs: 2800, isCutOff: false });
});

// The clock jumps by an hour, a gap that no sound can fill. The microphone must be closed within
// the 1200 ms heard after the stop, and the take counts as cut off.
it('ends a take soon although the device has slept meanwhile, when the clock asks for hours of sound', async () => {
  const recorder = createRecorder();
  await recorder.start();
  await hear(...repeat(LOUD, 12));
  const now = jest.spyOn(performance, 'now').mockReturnValue(performance.now() + 3_600_000);
  const stopping = recorder.stop();
  await hear(...repeat(LOUD, 12));
  now.mockRestore();
  expect(mockDevice.sound).toBeNull();
  expect(await stopping).toMatchObject({ isCutOff: true });
});

// The sweep comes while the stop is still pending, so a file written or a take remembered
// afterwards would outlive the sign-out.
it('keeps nothing of a learner who signs out while the take is being stopped', async () => {
  const recorder = createRecorder();
  await recorder.start();
  await hear(...repeat(LOUD, 10));
  const stopping = recorder.stop();
  sweepTakeFiles();
  await expect(settled(stopping)).rejects.toMatchObject({ code: 'cancelled' });
  expect([lastTake(), audioFiles.list('takes')]).toEqual([null, []]);
});

// The second start closes the first microphone before it opens its own, and the 20 earlier buffers
// count for nothing: 7 windows, 700 ms.
it('gives up a take when the next one starts', async () => {
  const recorder = createRecorder();
  await recorder.start();
  await hear(...repeat(LOUD, 20));
  await recorder.start();
  await hear(...repeat(LOUD, 7));
  expect(await settled(recorder.stop())).toMatchObject({ durationMs: 700, summary: { windows: 7 } });
  expect(mockDevice.log.filter((event) => event === 'open' || event === 'close')).toEqual([
    'open',
    'close',
    'open',
    'close',
  ]);
});

// The permission arrives after the cancel, so start has to check again once the answer is there.
// The log then holds the question alone, with no change of mode and no opening.
it('leaves the microphone closed when nobody wants it any more by the time that the learner allows it', async () => {
  let allow = (_: MicrophonePermission) => {};
  Object.assign(mockDevice, {
    permission: 'undetermined',
    answer: new Promise<MicrophonePermission>((resolve) => {
      allow = resolve;
    }),
  });
  const recorder = createRecorder();
  const started = expect(recorder.start()).rejects.toMatchObject({ code: 'cancelled' });
  await jest.advanceTimersByTimeAsync(5000);
  const cancelled = recorder.cancel();
  allow('granted');
  await started;
  await cancelled;
  expect(mockDevice.log).toEqual(['ask']);
});

// The permission is known after 100 ms, but the cancel comes at 50. `settled` moves the clock past
// that moment, when a start that went on would ask.
it('does not ask for the microphone on behalf of a screen that is closed by then', async () => {
  mockDevice.permission = new Promise((resolve) => setTimeout(resolve, 100, 'undetermined'));
  const recorder = createRecorder();
  const started = expect(recorder.start()).rejects.toMatchObject({ code: 'cancelled' });
  await jest.advanceTimersByTimeAsync(50);
  await Promise.all([started, settled(recorder.cancel())]);
  expect(mockDevice.log).toEqual([]);
});

// None of the calls is awaited before the next. Some may be refused, so each outcome becomes a
// word and a rejection doesn't end the test.
it('never has two microphones open, whatever is asked for at once', async () => {
  const recorder = createRecorder();
  const outcomes = [
    recorder.warmUp(),
    recorder.start(),
    recorder.stop(),
    recorder.warmUp(),
    recorder.start(),
    recorder.cancel(),
    recorder.start(),
  ].map((outcome) =>
    outcome.then(
      () => 'done',
      () => 'failed',
    ),
  );
  await jest.advanceTimersByTimeAsync(2000);
  await Promise.all(outcomes);

  let isOpen = false;
  for (const event of mockDevice.log) {
    if (event === 'open') expect(isOpen).toBe(false);
    if (event === 'open' || event === 'close') isOpen = event === 'open';
  }
  // The last request was a start with nothing after it, so that one has to win.
  expect(isOpen).toBe(true);
  await recorder.cancel();
  expect(mockDevice.sound).toBeNull();
});

// The buffer of 30,000 is delivered before start is awaited. It reaches the listener, hence 11
// calls, but not the take, which has just the 10 buffers of speech.
it('leaves out the noise of a headset that is being switched on', async () => {
  mockDevice.fromHeadset = true;
  const recorder = createRecorder();
  let heard = 0;
  const started = recorder.start(() => {
    heard += 1;
  });
  await jest.advanceTimersByTimeAsync(50);
  mockDevice.sound?.(buffer(30_000), 16_000);
  await jest.advanceTimersByTimeAsync(50);
  await started;
  await hear(...repeat(LOUD, 10));
  expect(await settled(recorder.stop())).toMatchObject({ durationMs: 1000, summary: { windows: 10 } });
  expect(heard).toBe(11);
});

// After the cancel one buffer arrives and the clock moves by 0 ms. Microphone and focus must be
// released by then, without the help of a timer.
it('closes a headset’s microphone that has just opened, also while timers stand still', async () => {
  mockDevice.fromHeadset = true;
  const recorder = createRecorder();
  const started = recorder.start().catch((error) => error.code);
  await jest.advanceTimersByTimeAsync(1);
  void recorder.cancel();
  mockDevice.sound?.(buffer(QUIET), 16_000);
  await jest.advanceTimersByTimeAsync(0);
  expect([mockDevice.sound, mockDevice.hasFocus]).toEqual([null, false]);
  expect(await started).toBe('cancelled');
});

// Quiet, loud and quiet for 1000 ms each, so the speech lies from 1000 to 2000 ms.
describe('a take with silence around the speech', () => {
  async function record() {
    const recorder = createRecorder();
    await recorder.start();
    await hear(...repeat(QUIET, 10), ...repeat(LOUD, 10), ...repeat(QUIET, 10));
    return { recorder, take: await settled(recorder.stop()) };
  }

  it('is cut to the speech and judged by it', async () => {
    const { recorder, take } = await record();
    const cut = await recorder.trim(take, { startMs: 1000, endMs: 2000 });
    // The file shrinks to 2300 ms, while the summary still counts the 30 windows of the whole
    // take.
    expect(cut).toMatchObject({ durationMs: 2300, verdict: 'ok', summary: { windows: 30 } });
    expect(cut).not.toHaveProperty('speech');
    expect(await audioFiles.read(cut.uri ?? '')).toHaveLength(44 + 2300 * 32);
    expect(lastTake()).toBe(take);
  });

  // Two cuts of one take get names of their own, and neither replaces the take's file. Only the
  // sweep removes them.
  it('keeps every file until the sweep, since any may still be uploading', async () => {
    const { recorder, take } = await record();
    const cuts = [
      await recorder.trim(take, { startMs: 1000, endMs: 1500 }),
      await recorder.trim(take, { startMs: 1000, endMs: 2000 }),
    ];
    const files = [take, ...cuts].map(({ uri }) => uri ?? '');
    expect(new Set(files).size).toBe(3);
    for (const file of files) expect((await audioFiles.read(file)).length).toBeGreaterThan(44);
    sweepTakeFiles();
    expect(audioFiles.list('takes')).toEqual([]);
    expect(lastTake()).toBeNull();
  });

  // The cut is under way when the sweep runs, so a file that it writes later must not stay.
  it('leaves no file behind when the learner signs out while it is being cut', async () => {
    const { recorder, take } = await record();
    const cutting = recorder.trim(take, { startMs: 1000, endMs: 2000 });
    sweepTakeFiles();
    await cutting;
    expect(audioFiles.list('takes')).toEqual([]);
  });

  // The new take has heard one buffer by now; levels shared between takes would give 1 window
  // instead of 30.
  it('is judged by its own levels, also when the next take has begun', async () => {
    const { recorder, take } = await record();
    await recorder.start();
    await hear(QUIET);
    expect((await recorder.trim(take, { startMs: 1000, endMs: 2000 })).summary.windows).toBe(30);
  });

  // The first span leaves merely 200 ms before and 100 ms after the speech, so there is nothing to
  // cut off. In both cases the take comes back whole, with the span in `speech`, which a
  // successful cut lacks.
  it.each([
    ['the speech fills it', (uri: string) => uri, { startMs: 200, endMs: 2900 }],
    ['its file has gone', () => 'file:///gone.wav', { startMs: 1000, endMs: 2000 }],
  ])('tells where the speech is when it cannot be cut, as %s', async (_, uri, span) => {
    const { recorder, take } = await record();
    const whole = { ...take, uri: uri(take.uri ?? '') };
    expect(await recorder.trim(whole, span)).toMatchObject({ uri: whole.uri, durationMs: 3000, speech: span });
  });
});

// While the permission is undetermined nothing happens, not even an "ask". That first call must
// not use up the warm-up, as the next one has to open the microphone.
it('warms up once, as soon as the learner has allowed the microphone, and never asks for it', async () => {
  const recorder = createRecorder();
  mockDevice.permission = 'undetermined';
  await recorder.warmUp();
  expect(mockDevice.log).toEqual([]);
  mockDevice.permission = 'granted';
  await recorder.warmUp();
  await recorder.warmUp();
  expect(mockDevice.log.filter((event) => event === 'open')).toHaveLength(1);
});

// Warming up must leave both released although it opens the microphone. A start that fails has to
// release them too, as no stop will follow it.
it('keeps other apps silent and the screen on for as long as the microphone is open, and no longer', async () => {
  const held = () => [mockDevice.hasFocus, mockDevice.isScreenOn];
  const recorder = createRecorder();
  await recorder.warmUp();
  expect(held()).toEqual([false, false]);
  await recorder.start();
  await hear(LOUD);
  expect(held()).toEqual([true, true]);
  await settled(recorder.stop());
  expect(held()).toEqual([false, false]);
  mockDevice.failure = new Error('held by another app');
  await expect(recorder.start()).rejects.toThrow();
  expect(held()).toEqual([false, false]);
});
