import { act, renderHook } from '@testing-library/react-native';
import { useState } from 'react';
import type { AppStateStatus } from 'react-native';
import { setUnderNotice } from '@/core/notice';
import { applyRemoteConfig } from '@/core/remote-config';
import { KEYS, storage } from '@/core/storage';
import { coverScreens } from '@/platform/over-screens';
import { standInAppState } from '@/platform/testing/stand-in-app-state';
import { createMockAudio } from '@/services/mock/devices/audio';
import { holdAudioPlaying } from '@/sound/guide-gate';
import { wrapRecorder } from '@/sound/sound-turns';
import { standInRecorder } from '@/sound/testing/stand-in-recorder';
import { endSilenceMs, type SpeakInputOptions, useSpeakInput } from './speak-input';

/**
 * The mocks below read this object at call time, so a test can change it after the modules have
 * loaded. A plain object triggers no render, though: the hook sees a new value only when it next
 * renders.
 */
const mockScreen = { isFocused: true, isGuideBusy: false, stopSound: () => {} };
jest.mock('@/services', () => ({ services: { audio: { stop: () => mockScreen.stopSound() } } }));
jest.mock('expo-router', () => ({ useIsFocused: () => mockScreen.isFocused }));
jest.mock('../guide/use-guide', () => ({ useGuideBusy: () => mockScreen.isGuideBusy }));

const QUIET = -70;
const VOICE = -25;

/**
 * Holds what `coverScreens` returned, so that the same cover can be lifted later.
 */
let uncover = () => {};

async function setUp(first: Partial<SpeakInputOptions> = {}) {
  const { device, recorder } = standInRecorder({ hums: false });
  const reports: string[] = [];
  const base: SpeakInputOptions = {
    kind: 'sentence',
    recorder,
    maxMs: 15_000,
    onComplete: () => reports.push('complete'),
    onTooShort: () => reports.push('tooShort'),
    onBadTake: () => reports.push('badTake'),
    onError: () => reports.push('error'),
  };
  // Options are laid over `base` on every render, and a change replaces the earlier ones
  // altogether: `change({})` goes back to the defaults.
  const view = renderHook((options: Partial<SpeakInputOptions>) => useSpeakInput({ ...base, ...options }), {
    initialProps: first,
  });
  const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
  return {
    device,
    reports,
    pass,
    input: () => view.result.current,
    label: () => view.result.current.autoLabel,
    change: (options: Partial<SpeakInputOptions>) => act(async () => view.rerender(options)),
    tap: () => act(async () => void view.result.current.start()),
    // One reading per 100 ms, so `times` is also the length in tenths of a second.
    async hear(db: number, times: number) {
      for (let count = 0; count < times; count += 1) {
        await pass(100);
        await act(async () => device.hear(db));
      }
    },
    unmount: view.unmount,
  };
}
type Rig = Awaited<ReturnType<typeof setUp>>;

/**
 * Leaves the learner in the middle of an answer: 350 ms for the microphone to open, half a second
 * of quiet, then one second of voice with no closing silence.
 */
async function speak(set: Rig) {
  await set.pass(350);
  await set.hear(QUIET, 5);
  await set.hear(VOICE, 10);
}

const setAppState = standInAppState();

beforeEach(() => {
  jest.useFakeTimers();
  applyRemoteConfig({ voice: { auto_listen: true } });
  Object.assign(mockScreen, { isFocused: true, isGuideBusy: false, stopSound: () => {} });
});
afterEach(() => {
  applyRemoteConfig({});
  storage.remove(KEYS.voiceMode);
  jest.useRealTimers();
});

// An unknown stored mode counts as automatic, while the remote configuration can forbid listening
// whatever is stored.
it.each([
  [true, undefined, true],
  [true, 'nonsense', true],
  [true, 'button', false],
  [false, 'auto', false],
])('with listening allowed (%s) and "%s" chosen, is hands-free: %s', async (allowed, mode, isHandsFree) => {
  applyRemoteConfig({ voice: { auto_listen: allowed } });
  if (mode) storage.set(KEYS.voiceMode, mode);
  const set = await setUp();
  expect(set.label() !== null).toBe(isHandsFree);
  await set.pass(1000);
  // Nobody has tapped, so an open device can only come from hands-free listening.
  expect(set.device.isOpen()).toBe(isHandsFree);
});

it('takes the answer with the button, also when the mode changes while it is held', async () => {
  storage.set(KEYS.voiceMode, 'button');
  const set = await setUp();
  await set.tap();
  await set.pass(2000);
  // Removing the key brings the automatic mode back in mid-take. The hook stays with the button as
  // long as a take is under way; switching over would leave `finish` doing nothing.
  await act(async () => storage.remove(KEYS.voiceMode));
  expect(set.input()).toMatchObject({ recording: true, micOpen: false, autoLabel: null });
  await act(async () => void set.input().finish());
  await set.pass(100);
  expect(set.reports).toEqual(['complete']);
});

it('listens, tells what it hears, and hands the answer over', async () => {
  const set = await setUp();
  expect(set.label()).toBe('getReady');
  await set.pass(240);
  // The device isn't touched right after mounting: nothing has happened at 240 ms, and the
  // microphone is open by 350 ms.
  expect(set.device.log).toEqual([]);
  await set.pass(110);
  expect(set.input()).toMatchObject({ autoLabel: 'sayNow', micOpen: true, recording: true, elapsedMs: 0 });
  await set.hear(QUIET, 5);
  await set.hear(VOICE, 10);
  expect(set.label()).toBe('listening');
  expect(set.input().elapsedMs).toBeGreaterThanOrEqual(600);
  // 800 ms of quiet is short of the 1400 ms that end a sentence, so the microphone is still open
  // although the label already announces the sending.
  await set.hear(QUIET, 8);
  expect(set.label()).toBe('sendingSoon');
  // These six readings bring the silence to 1400 ms. The label stays the same, but now because the
  // take is being handed over with the microphone closed.
  await set.hear(QUIET, 6);
  expect(set.input()).toMatchObject({ autoLabel: 'sendingSoon', micOpen: false, elapsedMs: 0 });
  await set.pass(100);
  expect(set.reports).toEqual(['complete']);
});

it('counts the learner’s time from the first word, however late that comes', async () => {
  const set = await setUp({ maxMs: 3000 });
  await set.pass(350);
  await set.hear(QUIET, 60);
  await set.hear(VOICE, 25);
  expect([set.label(), set.reports]).toEqual(['listening', []]);
  await set.hear(VOICE, 10);
  await set.pass(100);
  expect(set.reports).toEqual(['complete']);
});

it.each([
  ['short', 1050, 375],
  ['normal', 1400, 500],
  ['long', 2100, 750],
] as const)('waits as long as the learner likes: %s', (wait, sentence, word) => {
  // The expected values are the base silences of 1400 and 500 ms times 0.75, 1 and 1.5.
  expect([endSilenceMs('sentence', wait), endSilenceMs('word', wait)]).toEqual([sentence, word]);
});

// Each case blocks listening for a different reason, and the label has to tell the learner whether
// to wait or to tap.
describe('keeps the microphone closed', () => {
  it.each([
    ['the screen is busy', { paused: true }, 'micOff'],
    ['the screen says why the last answer came to nothing', { paused: true, hasFailed: true }, 'tapToSpeak'],
    ['the item is being prepared', { preparing: true }, 'getReady'],
    ['the input is disabled', { disabled: true }, 'micOff'],
  ])('while %s', async (_, options, label) => {
    const set = await setUp(options);
    await set.pass(1000);
    // An empty log is stricter than a closed device: the recorder wasn't opened even for a moment.
    expect(set.device.log).toEqual([]);
    expect(set.label()).toBe(label);
    await set.change({});
    await set.pass(400);
    expect(set.label()).toBe('sayNow');
    // The same reason must also close a microphone that is already open, not just keep it from
    // opening.
    await set.change(options);
    await set.pass(100);
    expect(set.device.isOpen()).toBe(false);
  });

  it.each([{ isFocused: false }, { isGuideBusy: true }])('while the screen says %j', async (state) => {
    Object.assign(mockScreen, state);
    const set = await setUp();
    await set.pass(1000);
    expect(set.device.log).toEqual([]);
    // Neither state is something a tap would resolve, so the label falls through to the last case.
    expect(set.label()).toBe('getReady');
  });

  it('while a sound plays, which a tap stops', async () => {
    const set = await setUp();
    await set.pass(400);
    let release = () => {};
    await act(async () => {
      release = holdAudioPlaying();
    });
    await set.pass(100);
    expect(set.device.isOpen()).toBe(false);
    expect(set.label()).toBe('samplePlaying');
    // The tap calls `services.audio.stop`, which the mock passes on to this. Releasing the hold
    // ends the playing, and listening may start again.
    mockScreen.stopSound = release;
    await set.tap();
    await set.pass(400);
    expect(set.label()).toBe('sayNow');
  });

  it('for a sound in the middle of an answer, which the learner wanted to hear: nothing was cut short', async () => {
    const set = await setUp();
    await speak(set);
    let release = () => {};
    await act(async () => {
      release = holdAudioPlaying();
    });
    // Giving way to a sound drops the take without the notice that it was cut short, unlike
    // leaving the app in the next test.
    expect([set.label(), set.input().isInterrupted]).toEqual(['samplePlaying', false]);
    await act(async () => release());
    expect(set.input().isInterrupted).toBe(false);
  });

  it('while the learner is elsewhere', async () => {
    const set = await setUp();
    const go = (state: AppStateStatus) => act(async () => setAppState(state));
    await speak(set);
    await go('background');
    await set.pass(1000);
    expect([set.device.isOpen(), set.input().isInterrupted]).toEqual([false, true]);
    await go('active');
    await set.pass(400);
    expect(set.label()).toBe('sayNow');
    expect(set.reports).toEqual([]);
  });

  it('after a new answer, until the learner taps', async () => {
    const set = await setUp();
    await set.change({ answered: 'first' });
    await set.pass(1000);
    expect(set.label()).toBe('tapToSpeak');
    expect(set.device.isOpen()).toBe(false);
    // The tap records 'first' as acknowledged. Passing the same value again changes nothing, while
    // 'second' differs from it and closes the microphone once more.
    await set.tap();
    await set.pass(400);
    expect(set.label()).toBe('sayNow');
    await set.change({ answered: 'first' });
    expect(set.label()).toBe('sayNow');
    await set.change({ answered: 'second' });
    expect(set.label()).toBe('tapToSpeak');
  });
});

describe('a tap', () => {
  // With no speech heard and nothing else in the way, a tap toggles `isSwitchedOff`. The second
  // tap therefore undoes the first.
  it('switches the microphone off and on while nobody speaks', async () => {
    const set = await setUp();
    await set.pass(400);
    await set.tap();
    await set.pass(1000);
    expect([set.label(), set.device.isOpen()]).toEqual(['tapToSpeak', false]);
    await set.tap();
    await set.pass(400);
    expect([set.label(), set.device.isOpen()]).toEqual(['sayNow', true]);
  });

  it('sends what was said, and then does nothing until the screen has it', async () => {
    const set = await setUp();
    await speak(set);
    await set.tap();
    // The take is being handed over, so this tap is refused rather than treated as a switch-off
    // that could cost the answer.
    expect(set.input().start()).toBe(false);
    // Pausing is how a screen reacts to an answer. It stops further listening but must not drop
    // the take on its way, which is reported exactly once.
    await set.change({ paused: true });
    await set.pass(1000);
    expect(set.reports).toEqual(['complete']);
  });

  it('starts anew after silence', async () => {
    const set = await setUp();
    await set.pass(350);
    // 8.1 s without a word outlasts the permitted silence. That switches listening off as a tap
    // would, with no report to the screen.
    await set.hear(QUIET, 81);
    await set.pass(1000);
    expect(set.label()).toBe('tapToSpeak');
    await set.tap();
    await set.pass(400);
    expect(set.label()).toBe('sayNow');
    expect(set.reports).toEqual([]);
  });

  it('starts anew after a failure that changed nothing on the screen', async () => {
    const set = await setUp();
    set.device.failure = new Error('in use');
    await set.pass(2000);
    // One error in two seconds shows that the hook doesn't keep retrying. The turn is marked as
    // spent, and as the screen changes nothing, only a tap clears the mark.
    expect(set.reports).toEqual(['error']);
    expect(set.label()).toBe('tapToSpeak');
    set.device.failure = null;
    await set.tap();
    await set.pass(400);
    expect(set.label()).toBe('sayNow');
  });
});

describe('a new item', () => {
  // The spent mark carries the turn it belongs to, so it stops counting in the very render that
  // brings the new turn. Were it cleared only by an effect, 'tapToSpeak' could show for a render,
  // and a tap then would do the wrong thing.
  it('never asks for a tap, which would switch off the microphone that is about to open', async () => {
    const { device, recorder } = standInRecorder({ hums: false });
    const labels = new Set<unknown>();
    // The turn has to change from within `onComplete`, as on a screen that moves straight on, so
    // this test renders its own hook instead of using `setUp`.
    renderHook(() => {
      const [turn, setTurn] = useState(1);
      const input = useSpeakInput({ kind: 'word', recorder, maxMs: 15_000, turn, onComplete: () => setTurn(2) });
      if (turn === 2) labels.add(input.autoLabel);
    });
    // One second each of quiet and voice, then two of quiet. A word ends after 500 ms of silence,
    // which leaves time for the second turn to open the microphone.
    for (const db of [QUIET, VOICE, QUIET, QUIET].flatMap((level) => Array<number>(10).fill(level))) {
      await act(() => jest.advanceTimersByTimeAsync(100));
      await act(async () => device.hear(db));
    }
    expect([...labels]).toEqual(['getReady', 'sayNow']);
  });

  it.each([
    ['what is being said', () => {}],
    ['an answer on its way', (set: Rig) => set.tap()],
  ])('throws away %s about the last one, then listens again', async (_, before) => {
    const set = await setUp({ turn: 1 });
    await speak(set);
    await before(set);
    await set.change({ turn: 2 });
    await set.pass(500);
    expect(set.reports).toEqual([]);
    expect(set.label()).toBe('sayNow');
    // One start for the old item and one for the new: the dropped take isn't resumed.
    expect(set.device.log.filter((event) => event === 'start')).toHaveLength(2);
  });
});

it('closes the microphone with the screen', async () => {
  const set = await setUp();
  await speak(set);
  set.unmount();
  // The timers are advanced directly, since the hook is gone and has no state left to update.
  await jest.advanceTimersByTimeAsync(200);
  expect(set.device.isOpen()).toBe(false);
  expect(set.reports).toEqual([]);
});

it.each([
  ['runs is thrown away', false, []],
  ['has ended is handed over', true, ['complete']],
])('under another screen, a held take that %s', async (_, isReleased, reports) => {
  storage.set(KEYS.voiceMode, 'button');
  const set = await setUp();
  await set.tap();
  await set.pass(2000);
  // Once finished, the take is neither recording nor preparing, so losing the screen no longer
  // interrupts it.
  if (isReleased) await act(async () => void set.input().finish());
  mockScreen.isFocused = false;
  // Renders again so that the hook reads the changed focus.
  await set.change({});
  await set.pass(100);
  expect(set.device.isOpen()).toBe(false);
  // Longer than the 15 s limit: a take that was still running would have ended by itself and left
  // a report.
  await set.pass(20_000);
  expect(set.reports).toEqual(reports);
});

describe.each([
  ['a notice', setUnderNotice],
  [
    'a question',
    (isCovered: boolean) => {
      if (isCovered) uncover = coverScreens();
      else uncover();
    },
  ],
])('under %s', (_, setCovered) => {
  const cover = (isCovered: boolean) => act(async () => setCovered(isCovered));
  // The cover lies outside the rendered hook and would otherwise stay for the next test.
  afterEach(() => cover(false));

  it('a microphone that waits for speech closes, and opens again afterwards', async () => {
    const { device, recorder } = standInRecorder({ hums: false });
    const set = await setUp({ recorder: wrapRecorder(recorder, createMockAudio()) });
    await set.pass(350);
    expect(device.isOpen()).toBe(true);
    await cover(true);
    // A minute is far more than the silence that switches listening off. 'sayNow' at the end shows
    // that the time under the cover didn't count towards it.
    await set.pass(60_000);
    expect([device.isOpen(), set.reports]).toEqual([false, []]);
    await cover(false);
    await set.pass(350);
    expect(set.label()).toBe('sayNow');
  });

  it.each(['auto', 'button'])('what was being said is thrown away, and the learner told (%s)', async (mode) => {
    storage.set(KEYS.voiceMode, mode);
    const set = await setUp();
    // In button mode nothing records until a tap; after it the same sounds go into the held take.
    if (mode === 'button') await set.tap();
    await speak(set);
    await cover(true);
    await set.hear(QUIET, 20);
    await cover(false);
    expect([set.reports, set.input().isInterrupted]).toEqual([[], true]);
  });

  // The press is accepted although the screen is covered. The hook interrupts the take as soon as
  // it shows as preparing or recording, so it can't outlive the cover.
  it('a press that comes a moment too late leaves no microphone open', async () => {
    storage.set(KEYS.voiceMode, 'button');
    const set = await setUp();
    await cover(true);
    await set.tap();
    await set.pass(1000);
    expect([set.device.isOpen(), set.input().recording]).toEqual([false, false]);
  });
});

// A tapped take has no finger whose lifting would end it, so the sound has to. The learner chose
// the sound, hence no word of an interruption.
it('gives up a tapped take for a sound that the learner wants to hear instead', async () => {
  storage.set(KEYS.voiceMode, 'button');
  const set = await setUp();
  await set.tap();
  await set.pass(2000);
  let release = () => {};
  await act(async () => {
    release = holdAudioPlaying();
  });
  await set.pass(100);
  expect([set.device.isOpen(), set.input()]).toMatchObject([false, { recording: false, isInterrupted: false }]);
  await act(async () => release());
});
