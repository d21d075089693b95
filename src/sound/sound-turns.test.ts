/*
 * Runs the wrapped player and recorder over mock devices on a fake clock and checks who is heard,
 * in what order, and what is dropped. Sounds pass through the wrappers and the guide gate before
 * they reach a device, and the devices write to `log`, so a sound that never gets its turn leaves
 * no line. The devices are built anew for each test, but the guide, the notice and the recording
 * flag live in modules that the tests share, so they are reset after each one.
 */
import { setUnderNotice } from '@/core/notice';
import { KEYS, storage } from '@/core/storage';
import { createMockAudio } from '@/services/mock/devices/audio';
import { createMockRecorder } from '@/services/mock/devices/recorder';
import {
  announceGuide,
  getGuideState,
  guideFirst,
  noteTouchMove,
  noteTouchStart,
  scheduleGuide,
  speakGuide,
  stopGuide,
} from '@/voice/guide/guide-voice';
import type { AudioService, RecorderService } from './device.types';
import { afterGuide, holdAudioPlaying, isRecordingActive, setGuideGate, waitingAtGuideGate } from './guide-gate';
import { wrapAudio, wrapRecorder } from './sound-turns';

// The registry as the app builds it, with devices that keep a log of what can be heard and when.
const mockServices = { guide: { audio: async () => null } } as unknown as {
  audio: AudioService;
  recorder: RecorderService;
};
// Jest lifts this call above the imports, when `mockServices` has no value yet. The getter puts
// off reading it until `services` is used, and the `mock` prefix is what lets the factory refer to
// an outer variable.
jest.mock('@/services', () => ({
  get services() {
    return mockServices;
  },
}));

/**
 * `build` puts a new array here, so a test that builds again with its own device starts with an
 * empty log.
 */
let log: string[];

function build(device: Partial<RecorderService> = {}) {
  log = [];
  const player = createMockAudio();
  // `play` has already been started when this is called, so "begins" marks the moment the device
  // was asked. The second line carries the result, such as "one two ended".
  const heard = async <T>(name: string, play: Promise<T>) => {
    log.push(`${name} begins`);
    const end = await play;
    log.push(`${name} ${end}`);
    return end;
  };
  // The logging sits beneath the wrapper and thus shows what came through the gate. `playGuide` is
  // not queued by `wrapAudio`, or the guide would wait for itself.
  mockServices.audio = wrapAudio({
    ...player,
    playSample: (text, options) => heard(text, player.playSample(text, options)),
    playRecording: (take) => heard('take', player.playRecording(take)),
    playGuide: (text, options) => heard('guide', player.playGuide(text, options)),
  });
  const recorder = createMockRecorder();
  // The recorder needs the wrapped player, built just before: only its `stop` also drops the
  // sounds that still wait. `device` is spread last, so a test can replace an operation, and a
  // replaced one writes no log line of its own.
  mockServices.recorder = wrapRecorder(
    {
      ...recorder,
      async start() {
        log.push('microphone opens');
      },
      async cancel() {
        log.push('microphone closes');
      },
      ...device,
    },
    mockServices.audio,
  );
}

/** What a screen does while it opens. */
function openScreen() {
  // Announced first, so that sounds asked for during the 450 ms already wait for a guide that has
  // not begun.
  announceGuide('labRecord');
  return scheduleGuide('labRecord', 450);
}

/**
 * The async variant lets promise callbacks run between timers; the queue and the gate are chains
 * of promises and would stand still without it.
 */
const later = (ms: number) => jest.advanceTimersByTimeAsync(ms);

// Each test begins long after the one before, whose last touch is forgotten by then.
let now = Date.now();
beforeEach(() => {
  now += 600_000;
  jest.useFakeTimers({ now });
  build();
});
// `cancel` gives up a start that still waits and clears the recording flag. If the flag stayed
// set, the first sample of the next test would be answered with "stopped". The fake clock has to
// last until this is done.
afterEach(async () => {
  setUnderNotice(false);
  stopGuide();
  mockServices.audio.stop();
  await mockServices.recorder.cancel();
  jest.useRealTimers();
});

// Sample and recording both wait at the gate, hence the 2. Once the guide is done, the recorder
// still finds the sample in `latestSound` and opens only after it.
it('lets the guide, a sample and a recording that are asked for at once come one after another', async () => {
  openScreen();
  void mockServices.audio.playSample('one two');
  const recording = mockServices.recorder.start();
  await later(450);
  expect(log).toEqual(['guide begins']);
  expect([waitingAtGuideGate(), isRecordingActive()]).toEqual([2, false]);
  await later(60_000);
  await recording;
  expect(log).toEqual(['guide begins', 'guide ended', 'one two begins', 'one two ended', 'microphone opens']);
  expect([waitingAtGuideGate(), isRecordingActive()]).toEqual([0, true]);
});

describe('a tap while the guide speaks', () => {
  /** The screen's own first sound, as screens with one start it. */
  async function playFirst() {
    if (await guideFirst('labRecord')) await mockServices.audio.playSample('first');
  }

  it.each([
    ['the word that was tapped', () => mockServices.audio.playSample('word'), 'word begins'],
    ['a recording', () => mockServices.recorder.start(), 'microphone opens'],
  ])('is followed by %s at once, and not by what the screen had in store', async (_, act, expected) => {
    openScreen();
    void playFirst();
    void mockServices.audio.playSample('also first');
    await later(1000);
    noteTouchStart(50, 50);
    // The finger moves by 6 and 8, a distance of 10, and this still counts as a tap. The scroll
    // further down moves by 11.
    noteTouchMove(56, 58);
    void act();
    await later(60_000);
    // Endings are filtered out. "also first" stays silent in both cases: the word has a later turn
    // number, and the microphone stops every sound that waits.
    expect(log.filter((line) => /begins|opens/.test(line))).toEqual(['guide begins', expected]);
  });

  // This start had to wait, so `hasWaited` is set and the microphone lets the word end first. A
  // recording started by the tap itself would not.
  it('does not cut off the word for a microphone that waited for the guide', async () => {
    openScreen();
    void mockServices.recorder.start();
    await later(1000);
    noteTouchStart(50, 50);
    void mockServices.audio.playSample('word');
    await later(60_000);
    expect(log.slice(-2)).toEqual(['word ended', 'microphone opens']);
  });

  it.each([
    ['a scroll', () => noteTouchMove(50, 61), 0],
    ['a touch of long ago', () => {}, 1500],
  ])('counts only when it is one: %s leaves the guide speaking', async (_, act, wait) => {
    openScreen();
    await later(1000);
    noteTouchStart(50, 50);
    act();
    await later(wait);
    void mockServices.audio.playSample('word');
    // Advancing by 0 ms only runs pending promise callbacks, enough for a word that got past the
    // gate to show in the log.
    await later(0);
    expect(log).toEqual(['guide begins']);
  });
});

// Both wait on the same abort signal, so one `stop` settles them with "stopped" instead of a
// rejection, while the guide speaks on.
it('drops the sounds that wait for the guide when they are stopped', async () => {
  openScreen();
  const sample = mockServices.audio.playSample('sample');
  const take = mockServices.audio.playRecording(null);
  await later(1000);
  mockServices.audio.stop();
  expect(await Promise.all([sample, take])).toEqual(['stopped', 'stopped']);
  expect(waitingAtGuideGate()).toBe(0);
  expect(getGuideState().speaking).toBe('labRecord');
  await later(60_000);
  expect(log).toEqual(['guide begins', 'guide ended']);
});

describe('the recorder', () => {
  // Nothing holds this start back, so it stops the sample at once instead of waiting for its end.
  it('silences a sample that plays', async () => {
    const sample = mockServices.audio.playSample('one two three');
    await later(100);
    await mockServices.recorder.start();
    expect(await sample).toBe('stopped');
    expect(isRecordingActive()).toBe(true);
  });

  it('is given up while it waits for the guide', async () => {
    openScreen();
    // The expectation is attached before the cancel, so the rejection has a handler by the time it
    // comes.
    const started = expect(mockServices.recorder.start()).rejects.toMatchObject({ code: 'cancelled' });
    await later(1000);
    await mockServices.recorder.cancel();
    await started;
    await later(60_000);
    expect(log).not.toContain('microphone opens');
    expect(isRecordingActive()).toBe(false);
  });

  it('closes a microphone that opens after it was given up', async () => {
    let open = () => {};
    build({
      start: () =>
        new Promise<void>((resolve) => {
          open = resolve;
        }),
    });
    // `later(0)` lets the start reach the device. The cancel then queues behind it, and once
    // `open` resolves, the start finds itself unwanted and rejects, and the queued cancel closes
    // the microphone.
    const started = expect(mockServices.recorder.start()).rejects.toMatchObject({ code: 'cancelled' });
    await later(0);
    const cancelled = mockServices.recorder.cancel();
    open();
    await Promise.all([started, cancelled]);
    expect(log).toEqual(['microphone closes']);
    expect(isRecordingActive()).toBe(false);
  });

  it('reports a refused microphone and counts as closed', async () => {
    build({ start: () => Promise.reject(new Error('refused')) });
    await expect(mockServices.recorder.start()).rejects.toThrow('refused');
    expect(isRecordingActive()).toBe(false);
  });

  // The second start queues behind the stop. Even a stop that fails clears the flag and lets the
  // queue go on.
  it('opens for the next recording as soon as the last one has ended, and counts as open until then', async () => {
    let finish = () => {};
    build({
      stop: () =>
        new Promise((_, reject) => {
          finish = () => reject(new Error('lost'));
        }),
    });
    await mockServices.recorder.start();
    const first = expect(mockServices.recorder.stop()).rejects.toThrow('lost');
    const next = mockServices.recorder.start();
    await later(1000);
    expect([log, isRecordingActive()]).toEqual([['microphone opens'], true]);
    finish();
    await Promise.all([first, next]);
    expect([log, isRecordingActive()]).toEqual([['microphone opens', 'microphone opens'], true]);
  });
});

describe('a sound that is asked for while the microphone is open', () => {
  it('stays silent, also after the take', async () => {
    await mockServices.recorder.start();
    const sample = mockServices.audio.playSample('sample');
    // Long enough for the sample's wait to run out with the microphone still open; it is answered
    // with "stopped", and the later `stop` cannot bring it back.
    await later(3000);
    await mockServices.recorder.stop();
    await later(3000);
    expect([await sample, log]).toEqual(['stopped', ['microphone opens']]);
  });

  it('is heard when hands-free listening makes way for it', async () => {
    await mockServices.recorder.start();
    void mockServices.audio.playSample('sample');
    // After 100 ms the sample is still waiting for the microphone, so the cancel lets it through.
    await later(100);
    await mockServices.recorder.cancel();
    await later(0);
    expect(log).toEqual(['microphone opens', 'microphone closes', 'sample begins']);
  });
});

describe('under a notice', () => {
  // The screen opens last and its guide still comes first. The forced guide text is dropped, not
  // kept for later.
  it('nothing begins, and everything follows in its order once it has gone', async () => {
    setUnderNotice(true);
    void mockServices.audio.playSample('sample');
    void mockServices.recorder.start();
    openScreen();
    await speakGuide('conversationStuck', { force: true });
    await later(60_000);
    expect(log).toEqual([]);
    setUnderNotice(false);
    await later(60_000);
    expect(log).toEqual(['guide begins', 'guide ended', 'sample begins', 'sample ended', 'microphone opens']);
  });

  it('the guide speaks to its end, but the microphone that waited for it stays closed', async () => {
    openScreen();
    // The cancel in `afterEach` rejects this start, and the empty handler keeps that from failing
    // the run.
    void mockServices.recorder.start().catch(() => {});
    await later(1000);
    setUnderNotice(true);
    await later(60_000);
    expect(log).toEqual(['guide begins', 'guide ended']);
  });
});

describe('the guide', () => {
  it('keeps silent over a sound that plays, and over a recording', async () => {
    const release = holdAudioPlaying();
    openScreen();
    await later(1000);
    release();
    await mockServices.recorder.start();
    void speakGuide('labRecord', { force: true });
    await later(60_000);
    expect(log).toEqual(['microphone opens']);
  });

  // Here one sound is counted and one waits at the gate, and the guide begins; in the test above
  // the counted sound had no waiter, and the guide kept silent.
  it('speaks though a sound is counted that only waits for it', async () => {
    const release = holdAudioPlaying();
    openScreen();
    void mockServices.audio.playSample('sample');
    await later(1000);
    release();
    expect(log).toEqual(['guide begins']);
  });

  it('says when a screen may begin with its own sound', async () => {
    storage.set(KEYS.guideVoice, false);
    expect(await guideFirst('labRecord')).toBe(true);
    storage.remove(KEYS.guideVoice);
    openScreen();
    const mayBegin = guideFirst('labRecord');
    await later(60_000);
    expect(await mayBegin).toBe(true);
  });
});

// The gate is shared, and the last line leaves one that answers null, so tests that need the
// guide's own gate stand above this one.
it('passes a failure of the gate on and forgets the waiter', async () => {
  setGuideGate(() => Promise.reject(new Error('broken')));
  const task = jest.fn();
  await expect(afterGuide(task)).rejects.toThrow('broken');
  expect([task.mock.calls.length, waitingAtGuideGate()]).toEqual([0, 0]);
  setGuideGate(() => null);
});
