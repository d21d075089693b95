/*
 * Drives the hands-free listener through whole rounds on fake time: the microphone opens, buffers
 * of quiet and voice arrive, and the round ends by silence, by hand, by closing or by failure.
 * setUp gathers the callbacks as reports and keeps the newest view, so a test can compare what the
 * screen is told with what the recorder's log says was done. mockModel decides whether a model or
 * only the level tells speech from silence, and is set before the round begins. It and appConfig
 * are shared, so both are put back between tests.
 */
import { appConfig } from '@/core/app-config';
import { createMockRecorder } from '@/services/mock/devices/recorder';
import type { AudioService } from '@/sound/device.types';
import { RecorderError } from '@/sound/recorder/recorder-error';
import { wrapRecorder } from '@/sound/sound-turns';
import { standInRecorder } from '@/sound/testing/stand-in-recorder';
import { createAutoListener, type ListenOptions, type ListenView, OFF } from './auto-listener';
import type { LiveTurn } from './live-turn.types';
import { preloadSilero } from './neural-stream';

/** Gives each frame the probability that the test says; absent on a device without the model. */
const mockModel = { isThere: false, probability: 0, isBroken: false };
jest.mock('@/platform/audio/vad-runner', () => ({
  vadModel: async () => '',
  vadRunner: () => ({
    load: async () => {},
    // Loading succeeds whatever a test wants, since it happens once before them all; whether the
    // model is there shows only here. An error while the stream is being made sends openEars to
    // the level.
    reset: () => {
      if (!mockModel.isThere) throw new Error('no model');
    },
    run: () => {
      // Thrown while a buffer is being heard, this makes openEars give the model up and go by the
      // level for the rest of the recording.
      if (mockModel.isBroken) throw new Error('out of memory');
      return mockModel.probability;
    },
  }),
}));
jest.mock('@/platform/haptics', () => ({ tick: () => {}, successTick: () => {} }));

beforeAll(preloadSilero);

const silentAudio = { stop: () => {}, stopGuide: () => {} } as AudioService;

const QUIET = -70;
const VOICE = -25;

function setUp(options: Partial<ListenOptions> = {}, device = standInRecorder({ hums: false })) {
  const reports: unknown[][] = [];
  const report =
    (name: string) =>
    (...values: unknown[]) => {
      reports.push([name, ...values]);
    };
  let view: ListenView = OFF;
  const listener = createAutoListener(
    {
      recorder: wrapRecorder(device.recorder, silentAudio),
      endSilenceMs: 1000,
      noSpeechMs: 8000,
      maxMs: 15_000,
      maxSpeechMs: 15_000,
      minSpeechMs: 200,
      marginDb: 12,
      strictQuality: true,
      onComplete: report('complete'),
      onNoSpeech: report('noSpeech'),
      onBadTake: report('badTake'),
      onError: report('error'),
      ...options,
    },
    (next) => {
      view = next;
    },
  );
  // The view is a function, since the variable is replaced with each change and a plain property
  // would stay at OFF.
  return { ...device, listener, reports, view: () => view };
}
type Rig = ReturnType<typeof setUp>;

const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);

/** Lets the microphone hear a level, ten times a second. */
async function hear({ device }: Rig, db: number, times: number, sampleRate?: number) {
  for (let count = 0; count < times; count += 1) {
    // The time passes before the buffer comes, as its sound must have lasted that long: openEars
    // doesn't let its sound clock run ahead of the time since it was made.
    await pass(100);
    mockModel.probability = db === VOICE ? 0.9 : 0;
    device.hear(db, sampleRate);
  }
}

/** Opens the microphone and says something of one second, without the silence after it. */
async function speak(set: Rig) {
  set.listener.open();
  await pass(100);
  await hear(set, QUIET, 5);
  await hear(set, VOICE, 10);
}

beforeEach(() => {
  jest.useFakeTimers();
  Object.assign(mockModel, { isThere: false, probability: 0, isBroken: false });
});
afterEach(() => {
  appConfig.mockAudio = false;
  jest.useRealTimers();
});

it('closes the microphone by itself after the speech and hands the cut take over', async () => {
  const set = setUp();
  set.listener.open();
  expect(set.view().state).toBe('opening');
  await pass(100);
  expect(set.view().state).toBe('waiting');
  await hear(set, QUIET, 5);
  await hear(set, VOICE, 10);
  expect(set.view()).toMatchObject({ state: 'speaking', endProgress: 0 });
  expect(set.view().levels).toHaveLength(15);
  await hear(set, QUIET, 7);
  expect(set.view()).toMatchObject({ state: 'ending', endProgress: 0.7 });
  expect(set.view().levels).toHaveLength(18);
  await hear(set, QUIET, 3);
  // Taken when the silence is complete, not when the file is ready up to 100 ms later. onComplete
  // has to get this earlier time.
  const finishedAt = Date.now();
  expect(set.view()).toEqual({ ...OFF, isHandingOver: true });
  await pass(100);
  expect(set.view()).toEqual(OFF);
  expect(set.reports).toEqual([
    ['complete', 3000, expect.objectContaining({ uri: 'file:///cut.wav', durationMs: 2000 }), finishedAt, undefined],
  ]);
});

it.each([
  [true, 'trim 600-1500'],
  [false, 'stop'],
])('finds the speech in the file (can trim: %s)', async (canTrim, last) => {
  const set = setUp({}, standInRecorder({ hums: false, canTrim }));
  set.listener.open();
  await pass(50);
  await hear(set, QUIET, 5);
  await hear(set, VOICE, 10);
  await hear(set, QUIET, 10);
  await pass(100);
  expect(set.device.log.at(-1)).toBe(last);
  const take = set.reports[0]?.[2];
  // A file that has been cut needs no bounds any more. Where the device can't trim, the same 600
  // and 1500 go along with the take.
  if (canTrim) expect(take).not.toHaveProperty('speech');
  else expect(take).toMatchObject({ speech: { startMs: 600, endMs: 1500 } });
});

it.each([
  ['one buffer after another', 1],
  ['several in one', 4],
])('tells the screen once when the speech ends in the middle of a buffer, %s', async (_, times) => {
  mockModel.isThere = true;
  const set = setUp();
  await speak(set);
  for (let round = 0; round < 30; round += times) {
    await pass(100);
    mockModel.probability = 0;
    // openEars may tell the listener several times of one buffer, also after the speech has ended.
    // A listener that acted on each of these would stop the recorder and report again.
    for (let count = 0; count < times; count += 1) set.device.hear(QUIET);
  }
  expect(set.reports).toHaveLength(1);
  expect(set.device.log.filter((event) => event === 'stop')).toHaveLength(1);
});

// With a model, tooQuiet is overruled even when strict, and tooNoisy counts only when strict. By
// the level, a tooNoisy take is refused also when not strict.
it.each([
  ['level', true, 'ok', 'complete'],
  ['level', true, 'tooQuiet', 'badTake'],
  ['level', false, 'tooNoisy', 'badTake'],
  ['model', true, 'tooQuiet', 'complete'],
  ['model', true, 'tooNoisy', 'badTake'],
  ['model', true, 'tooShort', 'badTake'],
  ['model', false, 'tooNoisy', 'complete'],
] as const)(
  'heard by its %s, strictly: %s, a take that is %s counts as %s',
  async (ears, strictQuality, verdict, outcome) => {
    mockModel.isThere = ears === 'model';
    const set = setUp({ strictQuality });
    set.device.verdict = verdict;
    await speak(set);
    await hear(set, QUIET, 12);
    await pass(100);
    expect(set.reports.map(([name]) => name)).toEqual([outcome]);
  },
);

it('hears the sample microphone, too, which has nothing but levels', async () => {
  // Without pcm, openEars can't tell how long a buffer is and takes the time since it was made as
  // its clock. The bounds of the speech come with the take, as nothing has cut the file.
  const set = setUp({}, { ...standInRecorder({ hums: false }), recorder: createMockRecorder() });
  set.listener.open();
  await pass(4000);
  const take = expect.objectContaining({ speech: { startMs: 700, endMs: 2600 } });
  expect(set.reports).toEqual([['complete', expect.any(Number), take, expect.any(Number), undefined]]);
});

it('gives up when nobody speaks, and says so once the microphone is closed', async () => {
  const set = setUp({ noSpeechMs: 3000 });
  set.listener.open();
  await pass(100);
  await hear(set, QUIET, 30);
  expect(set.view().state).toBe('off');
  // The round is over for the view, but the report waits until the recorder has closed, so a
  // screen that reacts to it finds the microphone free.
  expect(set.reports).toEqual([]);
  await pass(100);
  expect(set.reports).toEqual([['noSpeech']]);
  expect(set.device.isOpen()).toBe(false);
});

it('sends at once when the learner wants it', async () => {
  const set = setUp();
  await speak(set);
  set.listener.sendNow();
  set.listener.sendNow();
  await pass(200);
  expect(set.reports.map(([name]) => name)).toEqual(['complete']);

  set.listener.open();
  await pass(200);
  set.listener.sendNow();
  await pass(200);
  expect(set.reports.at(-1)).toEqual(['noSpeech']);
});

it('waits longer for a learner who is not done', async () => {
  const set = setUp();
  await speak(set);
  await hear(set, QUIET, 8);
  expect(set.view().state).toBe('ending');
  set.listener.keepGoing();
  expect(set.view()).toMatchObject({ state: 'speaking', endProgress: 0 });
  // With the one after them, these make 5000 ms of silence. The usual endSilenceMs takes 1000,
  // which leaves 4000 of extra time from keepGoing.
  await hear(set, QUIET, 49);
  expect(set.reports).toEqual([]);
  await hear(set, QUIET, 1);
  await pass(100);
  expect(set.reports).toHaveLength(1);
});

describe('closing', () => {
  it('throws away what is being said, and tells so until the learner says it again', async () => {
    const set = setUp();
    await speak(set);
    set.listener.close();
    expect(set.view()).toEqual({ ...OFF, isInterrupted: true });
    await pass(5000);
    expect(set.device.isOpen()).toBe(false);
    expect(set.reports).toEqual([]);

    set.listener.open();
    await pass(100);
    // The mark outlives the new opening and goes only when speech is heard again, so the loss
    // stays visible until the learner repeats the answer.
    expect(set.view()).toMatchObject({ state: 'waiting', isInterrupted: true });
    await hear(set, QUIET, 5);
    await hear(set, VOICE, 5);
    expect(set.view()).toMatchObject({ state: 'speaking', isInterrupted: false });
  });

  it('keeps an answer that is on its way to the screen; only dropping it does not', async () => {
    const set = setUp();
    await speak(set);
    set.listener.sendNow();
    // Neither this call nor the next has an effect: closing spares an answer that is being handed
    // over, and an opening asked for meanwhile isn't made up for later.
    set.listener.close();
    set.listener.open();
    await pass(1000);
    expect(set.reports.map(([name]) => name)).toEqual(['complete']);
    expect(set.device.isOpen()).toBe(false);

    await speak(set);
    set.listener.sendNow();
    set.listener.drop();
    await pass(1000);
    expect(set.reports).toHaveLength(1);
  });

  // At 0 and 80 ms the recorder is still starting, which takes 100; at 150 and 300 it is open.
  // Either way one cancel follows one start, and nothing counts as interrupted because nothing was
  // said.
  it.each([0, 80, 150, 300])('while the microphone opens, after %i ms, closes it for good, and once', async (ms) => {
    const set = setUp({}, standInRecorder({ hums: false, startMs: 100 }));
    set.listener.open();
    await pass(ms);
    set.listener.close();
    await pass(1000);
    expect(set.device.isOpen()).toBe(false);
    expect(set.device.log).toEqual(['start', 'cancel']);
    expect(set.reports).toEqual([]);
    expect(set.view()).toEqual(OFF);
  });
});

describe('opening again', () => {
  it('does nothing while the microphone is open or opens', async () => {
    const set = setUp();
    set.listener.open();
    set.listener.open();
    await pass(200);
    set.listener.open();
    await pass(200);
    expect(set.device.log).toEqual(['start']);
  });

  // The system's question for the microphone sends the app to the background and back.
  it('waits until the last opening has been given up', async () => {
    const set = setUp({}, standInRecorder({ hums: false, startMs: 3000 }));
    set.listener.open();
    await pass(500);
    set.listener.close();
    await pass(500);
    set.listener.open();
    // The first start still runs until 3000 ms, although it was closed at 500, and a second must
    // not begin beside it. It begins once the first is given up, before 3100, and needs 3000 ms of
    // its own.
    expect(set.device.log.filter((event) => event === 'start')).toHaveLength(1);
    await pass(2100);
    expect(set.device.log.at(-1)).toBe('start');
    await pass(3100);
    expect(set.view().state).toBe('waiting');
    expect(set.device.isOpen()).toBe(true);
    expect(set.reports).toEqual([]);
  });

  it('waits for the end of an answer that was dropped, and forgets it when the screen closes again', async () => {
    const set = setUp({}, standInRecorder({ hums: false, stopMs: 500 }));
    await speak(set);
    set.listener.sendNow();
    set.listener.drop();
    set.listener.open();
    await pass(400);
    expect(set.device.log.at(-1)).toBe('stop');
    await pass(200);
    expect(set.view().state).toBe('waiting');
    set.listener.close();
    set.listener.open();
    // The last wish counts: an opening between two closings must leave no microphone open
    // afterwards.
    set.listener.close();
    await pass(2000);
    expect(set.device.isOpen()).toBe(false);
  });
});

it('passes a refused microphone on, and can try again', async () => {
  const set = setUp();
  set.device.failure = new RecorderError('permission');
  set.listener.open();
  await pass(100);
  expect(set.reports).toEqual([['error', set.device.failure]]);
  set.device.failure = null;
  set.listener.open();
  await pass(100);
  expect(set.view().state).toBe('waiting');
  set.device.failure = new Error('lost');
  // This time the recorder fails while it is stopping. An ordinary error reaches the screen with
  // the code 'unavailable' and its own message.
  set.listener.sendNow();
  await pass(100);
  expect(set.reports.at(-1)).toEqual(['error', expect.objectContaining({ code: 'unavailable', message: 'lost' })]);
});

it.each([
  ['has come back before the answer', true],
  ['comes back after it', false],
])('hears of a refusal though the system’s question has hidden the screen, which %s', async (_, isBack) => {
  const set = setUp({}, standInRecorder({ hums: false, startMs: 3000 }));
  set.device.failure = new RecorderError('permission');
  set.listener.open();
  await pass(500);
  set.listener.close();
  await pass(500);
  if (isBack) set.listener.open();
  await pass(5000);
  // The refusal comes at 3000 ms, long after the closing at 500, and is still told. It is told
  // only once, also when another opening was waiting for the first to end.
  expect(set.reports).toEqual([['error', set.device.failure]]);
  expect([set.view(), set.device.isOpen()]).toEqual([OFF, false]);
});

it('takes no pause of the app for the learner’s silence', async () => {
  const set = setUp();
  await speak(set);
  await pass(1500);
  // Fifteen buffers arrive at once after 1500 ms, which is longer than endSilenceMs. openEars
  // dates them by their own length, so the quiet one counts only for as long as it lasts; dated by
  // its arrival, it would end the round.
  for (const db of [QUIET, ...Array<number>(14).fill(VOICE)]) set.device.hear(db);
  expect(set.view().state).toBe('speaking');
  await hear(set, QUIET, 12);
  // 500 ms of quiet, 1000 of voice and 1500 that came late put the end of the speech near 3000.
  expect(set.device.log.at(-1)).toMatch(/^trim \d+-30\d\d$/);
});

it.each([
  ['from the beginning', 0, [['error', expect.objectContaining({ code: 'silent' })]], false],
  ['in the middle of the speech', 12, [], true],
])('notices a microphone that gives no sound %s', async (_, buffers, reports, isInterrupted) => {
  const set = setUp();
  set.listener.open();
  await pass(60);
  await hear(set, VOICE, buffers);
  // The limit without a buffer lies at about two seconds: after 1900 ms the listener still holds
  // on, and 200 later it has given up. Speech lost this way counts as interrupted, not as an
  // error.
  await pass(1900);
  expect(set.view().state).not.toBe('off');
  await pass(200);
  expect([set.reports, set.view(), set.device.isOpen()]).toEqual([reports, { ...OFF, isInterrupted }, false]);
});

it.each([
  ['a muted microphone', -90, ['error', expect.objectContaining({ code: 'silent' })]],
  ['a learner who says nothing', QUIET, ['noSpeech']],
])('tells %s from the other', async (_, db, report) => {
  const set = setUp();
  set.listener.open();
  await pass(60);
  // 85 buffers are 8500 ms, past the noSpeechMs of 8000. Neither level is speech, but at -90 the
  // microphone itself is held to be silent.
  await hear(set, db, 85);
  expect(set.reports).toEqual([report]);
});

it('hears what a busy phone brings late, before it tells where the speech ends', async () => {
  mockModel.isThere = true;
  const upload = { started: false, push: jest.fn(), begin: () => {}, end: jest.fn(), cancel: () => {} };
  const set = setUp({ strictQuality: false, live: () => upload });
  await speak(set);
  set.listener.sendNow();
  await pass(10);
  // These come after sendNow, while the recorder is closing, and still count: 15 + 5 = 20 pushes,
  // and the speech ends near 2000 ms instead of 1500.
  for (let late = 0; late < 5; late += 1) set.device.hear(VOICE);
  await pass(100);
  expect(upload.push).toHaveBeenCalledTimes(20);
  const [speech] = upload.end.mock.calls[0];
  expect(speech.endMs).toBeGreaterThanOrEqual(1900);
  expect(set.device.log.at(-1)).toBe(`trim ${speech.startMs}-${speech.endMs}`);
});

describe('the upload while the learner speaks', () => {
  function createLive() {
    const log: string[] = [];
    const live: LiveTurn & { started: boolean } = {
      started: false,
      push: () => log.push('push'),
      begin: (at) => {
        live.started = true;
        log.push(`begin ${at}`);
      },
      end: ({ startMs, endMs }) => log.push(`end ${startMs}-${endMs}`),
      cancel: () => log.push('cancel'),
    };
    return { live, events: () => log.filter((event) => event !== 'push'), log };
  }

  it('begins with the speech, and goes to the screen with the take', async () => {
    mockModel.isThere = true;
    const { live, events, log } = createLive();
    const set = setUp({ strictQuality: false, live: () => live });
    await speak(set);
    await hear(set, QUIET, 12);
    await pass(100);
    expect(events()).toEqual([expect.stringMatching(/^begin \d+$/), expect.stringMatching(/^end \d+-\d+$/)]);
    // Sound is pushed before the speech is noticed, so its beginning isn't missing from the
    // upload.
    expect(log[0]).toBe('push');
    expect(set.reports).toEqual([['complete', 3000, expect.anything(), expect.any(Number), live]]);
  });

  // In each case the upload hasn't begun yet. The last two make openEars change to the level, and
  // the upload isn't carried on without the model.
  it.each([
    ['nobody spoke', async (set: Rig) => set.listener.sendNow()],
    ['the screen closed', async (set: Rig) => set.listener.drop()],
    [
      'the model broke down',
      async (set: Rig) => {
        mockModel.isBroken = true;
        await hear(set, QUIET, 1);
      },
    ],
    ['the buffers came at another rate', (set: Rig) => hear(set, QUIET, 1, 48_000)],
  ])('is called off when %s', async (_, happen) => {
    mockModel.isThere = true;
    const { live, events } = createLive();
    const set = setUp({ strictQuality: false, live: () => live });
    set.listener.open();
    await pass(200);
    await happen(set);
    await pass(200);
    expect(events()).toEqual(['cancel']);
  });

  it('needs the model, which never hears sample audio', async () => {
    const live = jest.fn(() => null);
    const set = setUp({ live });
    await speak(set);
    appConfig.mockAudio = true;
    mockModel.isThere = true;
    await speak(setUp({ live }));
    expect(live).not.toHaveBeenCalled();
  });
});

it('goes on by the level when the model breaks down', async () => {
  mockModel.isThere = true;
  const set = setUp();
  set.listener.open();
  await pass(100);
  mockModel.isBroken = true;
  // The first of these buffers meets the error and is then judged by its level. openEars moves its
  // clock on before it asks the model, so the level detector takes over at the right time.
  await hear(set, QUIET, 5);
  await hear(set, VOICE, 10);
  await hear(set, QUIET, 12);
  await pass(100);
  expect(set.reports.map(([name]) => name)).toEqual(['complete']);
});
