/*
 * Plays samples, the guide and recordings through the real service, with players, speech voice,
 * app state and clock all worked by hand. A test starts a sound, awaits `later()` so that the
 * promises before it settle and a player or an utterance exists, then reports what the phone would
 * report and checks how the sound ended. Players and utterances pile up in shared arrays that are
 * emptied before each test; their length shows how many sounds began, and the helpers look at the
 * newest.
 */
import type { PlayerStatus } from '@/platform/audio/player.types';
import type { SpeakOptions, SpeechVoice } from '@/platform/audio/speech.types';
import { standInAppState } from '@/platform/testing/stand-in-app-state';
import { forgetTakes, rememberTake } from '../recorder/last-take';
import { createDeviceAudio } from './device-audio';
import { recheckDeviceVoice } from './device-voice';
import { onUnheard } from './unheard';

/** The players and the speech voice of a phone, worked by hand. */
type FakePlayer = {
  address: string;
  rate: number;
  isPlaying: boolean;
  isRemoved: boolean;
  report: (status: Partial<PlayerStatus>) => void;
};
let mockPlayers: FakePlayer[] = [];
let mockUtterances: (SpeakOptions & { text: string })[] = [];
let mockVoices: SpeechVoice[] = [];

jest.mock('@/platform/audio/player', () => ({
  createAudioPlayer(address: string) {
    // Thrown while the sound begins, where `soundUntil` catches it and ends the sound as failed.
    if (address === 'unplayable') throw new Error(address);
    let listener: ((status: PlayerStatus) => void) | undefined;
    const player: FakePlayer = {
      address,
      rate: 1,
      isPlaying: false,
      isRemoved: false,
      // With `{}` the file is heard at position 0 of 4 seconds. Once the sound has unsubscribed, a
      // report reaches nobody.
      report: (status) =>
        listener?.({
          position: 0,
          duration: 4,
          playing: true,
          buffering: false,
          finished: false,
          error: null,
          ...status,
        }),
    };
    mockPlayers.push(player);
    return {
      setRate(rate: number) {
        player.rate = rate;
      },
      onStatus(next: typeof listener) {
        listener = next;
        return () => {
          listener = undefined;
        };
      },
      play() {
        player.isPlaying = true;
      },
      pause() {
        // Putting a player away takes `pause` and then `remove`. The tests with this file that
        // expect `isRemoved` show that a refusal of the first doesn't keep the second from
        // running.
        if (address === 'hello.mp3') throw new Error('a player may refuse');
        player.isPlaying = false;
      },
      remove() {
        player.isRemoved = true;
      },
    };
  },
}));
jest.mock('@/platform/audio/speech', () => ({
  listVoices: async () => mockVoices,
  speak: (text: string, options: SpeakOptions) => mockUtterances.push({ text, ...options }),
  stopSpeaking: async () => {
    // Ends every utterance so far, also those long over. The code under test has to ignore these
    // late calls, which it does by forgetting its utterance before it stops the voice.
    for (const { onEnd } of mockUtterances) onEnd('stopped');
  },
}));
// Refused in every test: a sound has to play even when the audio mode can't be set.
jest.mock('@/platform/audio/mode', () => ({ setAudioMode: () => Promise.reject(new Error('not now')) }));

const voice = (language: string): SpeechVoice => ({ id: language, name: language, language, quality: 'normal' });
const setAppState = standInAppState();
/**
 * The async variant also lets pending promises settle between timers, so even 0 ms moves the
 * service on to its next step.
 */
const later = (ms = 0) => jest.advanceTimersByTimeAsync(ms);
const lastPlayer = () => mockPlayers.at(-1);
const lastUtterance = () => mockUtterances.at(-1);

beforeEach(() => {
  jest.useFakeTimers();
  mockPlayers = [];
  mockUtterances = [];
  mockVoices = [voice('en-US')];
  recheckDeviceVoice();
});
afterEach(() => {
  forgetTakes();
  jest.useRealTimers();
});

describe('playSample', () => {
  it('plays the file at the learner’s rate, marks its words and says that it was heard to the end', async () => {
    const [onStart, onProgress] = [jest.fn(), jest.fn()];
    // `at` is the character where a word begins, `start` and `end` are seconds: "One" at 0 lasts
    // from 0 to 1, "two" at 4 from 1 to 2.
    const wordTimes = [0, 4].map((at, start) => ({ at, start, end: start + 1 }));
    const play = createDeviceAudio().playSample('One two', {
      url: 'one.mp3',
      rate: 0.75,
      onStart,
      onProgress,
      wordTimes,
    });
    await later();
    // The player calls itself playing here, but nothing is heard while it buffers, so the start
    // isn't told yet.
    lastPlayer()?.report({ buffering: true });
    expect(onStart).not.toHaveBeenCalled();
    lastPlayer()?.report({});
    lastPlayer()?.report({ position: 1 });
    lastPlayer()?.report({ position: 4, playing: false, finished: true });
    expect(await play).toBe('ended');
    expect([onStart.mock.calls, onProgress.mock.calls]).toEqual([[['ai']], [[0], [4]]]);
    expect(lastPlayer()).toMatchObject({ rate: 0.75, isRemoved: true });
  });

  // The limits are 6 s to the first sound and 15 s without a change of position. Only the file
  // that stalls had been heard before, so it alone names both sources.
  it.each([
    ['never starts', () => later(6000), ['device']],
    [
      'stalls',
      () =>
        later()
          .then(() => lastPlayer()?.report({}))
          .then(() => later(15_000)),
      ['ai', 'device'],
    ],
    ['reports an error', () => later().then(() => lastPlayer()?.report({ playing: false, error: 'gone' })), ['device']],
  ])('lets the speech voice read when the file %s', async (_, fail, sources) => {
    const onStart = jest.fn();
    const play = createDeviceAudio().playSample('Hello', { url: 'hello.mp3', onStart });
    await fail();
    await later();
    expect(lastPlayer()?.isRemoved).toBe(true);
    lastUtterance()?.onStart?.();
    lastUtterance()?.onEnd('done');
    expect(await play).toBe('ended');
    expect(onStart.mock.calls.flat()).toEqual(sources);
    expect(lastUtterance()).toMatchObject({ text: 'Hello', language: 'en', voiceId: 'en-US' });
  });

  // The caller's 20 s hold only when nothing could replace the recording. With a text and a voice
  // for it the usual 6 s apply, because the voice can take over.
  it.each([
    ['a text that a voice can read instead', 'Hello', ['en-US'], 6000],
    ['a text for which there is no voice', 'Hello', ['vi-VN'], 20_000],
    ['no text', '', ['en-US'], 20_000],
  ])('waits for a slow recording with %s', async (_, text, voices, ms) => {
    mockVoices = voices.map(voice);
    void createDeviceAudio().playSample(text, { url: 'slow.mp3', startLimitMs: 20_000 });
    await later(ms - 1);
    expect(lastPlayer()?.isRemoved).toBe(false);
    await later(1);
    expect(lastPlayer()?.isRemoved).toBe(true);
  });

  it('reads the text when a file can’t even be opened, and asks for a model recording first', async () => {
    const sampleUrl = jest.fn(async () => 'unplayable');
    void createDeviceAudio({ sampleUrl }).playSample('Hello');
    await later();
    expect(sampleUrl).toHaveBeenCalledWith('Hello');
    expect(mockUtterances).toHaveLength(1);
  });

  // The last row is heard, so its limit is counted from the text: 10,000 + 300 × 5 letters at rate
  // 1 makes 11,500 ms, which 12,000 exceeds. The row before it runs into the 6 s for a start.
  it.each([
    ['there is nothing to say', ' ', ['en-US'], 0],
    ['the phone has no voice of the language', 'Hello', ['vi-VN'], 0],
    ['the voice never begins', 'Hello', [], 6000],
    ['the voice never says that it is done', 'Hello', ['en-GB'], 12_000],
  ])('fails when %s, and tells of it unless the text was heard', async (_, text, voices, ms) => {
    const told = jest.fn();
    const stop = onUnheard(told);
    mockVoices = voices.map(voice);
    const play = createDeviceAudio().playSample(text);
    await later();
    const isHeard = voices.includes('en-GB');
    if (isHeard) lastUtterance()?.onStart?.();
    await later(ms);
    expect([await play, told.mock.calls.length]).toEqual(['failed', isHeard ? 0 : 1]);
    stop();
  });

  it('is stopped at once, without a second voice', async () => {
    const audio = createDeviceAudio();
    const play = audio.playSample('Hello', { url: 'hello.mp3' });
    await later();
    lastPlayer()?.report({});
    audio.stop();
    // Only a failed file hands over to the voice; one that was stopped returns at once.
    expect(await play).toBe('stopped');
    expect(lastPlayer()?.isRemoved).toBe(true);
    expect(mockUtterances).toEqual([]);
  });

  it('gives way to a newer sound, also while it still looks for its file', async () => {
    const audio = createDeviceAudio({
      // This lookup never settles. Only the race against the abort signal lets the first call go
      // on, and the signal then keeps its text from being spoken.
      sampleUrl: (text) => (text === 'slow' ? new Promise(() => {}) : Promise.resolve(null)),
    });
    const first = audio.playSample('slow');
    await later();
    const second = audio.playSample('second');
    await later();
    expect(await first).toBe('stopped');
    const third = audio.playSample('third');
    await later();
    expect(await second).toBe('stopped');
    lastUtterance()?.onEnd('done');
    expect(await third).toBe('ended');
    expect(mockUtterances.map(({ text }) => text)).toEqual(['second', 'third']);
  });
});

it('ends the guide with stopGuide alone, and everything else with stop', async () => {
  const audio = createDeviceAudio();
  const guide = audio.playGuide('Xin chào', { language: 'vi', url: 'guide.mp3' });
  await later();
  lastPlayer()?.report({});
  // Without effect, as the current sound is the guide; `stopGuide` is held back in the same way
  // below, when it is a sample.
  audio.stop();
  expect(lastPlayer()?.isRemoved).toBe(false);
  audio.stopGuide();
  expect(await guide).toBe('stopped');

  const sample = audio.playSample('Hello', { url: 'hello.mp3' });
  await later();
  audio.stopGuide();
  expect(lastPlayer()?.isRemoved).toBe(false);
  audio.stop();
  expect(await sample).toBe('stopped');
});

it.each([
  [['vi-VN', 'en-US'], 'vi-VN'],
  [[], undefined],
])('speaks the guide in the language of the interface: of %j it takes %s', async (voices, voiceId) => {
  mockVoices = voices.map(voice);
  void createDeviceAudio().playGuide('Xin chào', { language: 'vi' });
  await later();
  expect(lastUtterance()).toMatchObject({ language: 'vi', rate: 1 });
  expect(lastUtterance()?.voiceId).toBe(voiceId);
});

// The only voice here is `en-US`. With no voices listed at all, as in the test above, the guide
// does speak and leaves the choice to the phone.
it('keeps the guide silent on a phone that would read it in another language', async () => {
  expect(await createDeviceAudio().playGuide('Xin chào', { language: 'vi' })).toBe('failed');
  expect(mockUtterances).toEqual([]);
});

const OFFLINE = () => Promise.reject(new Error('offline'));

// `lacksVoice` needs two things: the search for a recording answered that there is none, and no
// voice was found. A failed lookup gives undefined instead of null, and a broken recording still
// has an address, so neither counts as a missing voice.
it.each([
  ['has no voice for it', [], undefined, undefined, true],
  ['has no voice in place of a recording that fails', [], 'unplayable', undefined, false],
  ['has no voice, nor a connection to ask for a recording', [], undefined, OFFLINE, false],
  ['has a voice, which fails', ['en-US'], undefined, undefined, false],
  ['has a voice, after a recording that fails', ['en-US'], 'unplayable', undefined, false],
])('tells of a silent text when the device %s', async (_what, voices, url, sampleUrl, lacksVoice) => {
  const told = jest.fn();
  const stop = onUnheard(told);
  mockVoices = voices.map(voice);
  const play = createDeviceAudio({ sampleUrl }).playSample('Hello', { url });
  await later();
  // An error is neither `done` nor `stopped`, so the sound counts as failed.
  lastUtterance()?.onEnd(new Error('synthesis-failed'));
  expect(await play).toBe('failed');
  stop();
  expect(told.mock.lastCall).toEqual([{ language: 'en', lacksVoice }]);
});

describe('playRecording', () => {
  const take = {
    durationMs: 900,
    summary: { noiseDb: -62, speechDb: -24, snrDb: 38, windows: 9 },
    verdict: 'ok' as const,
  };

  it('leaves everything as it is when there is no take', async () => {
    const audio = createDeviceAudio();
    void audio.playSample('Hello', { url: 'hello.mp3' });
    await later();
    // Returns before it takes over, so the sample goes on playing.
    expect(await audio.playRecording(null)).toBe('failed');
    expect(lastPlayer()?.isRemoved).toBe(false);
    expect(audio.environment()).toBe('unknown');
  });

  it.each([
    ['take.wav', 'ended'],
    ['unplayable', 'failed'],
  ])('plays %s, which %s', async (uri, end) => {
    // Differs from the take that is played: the recording comes from the argument, the environment
    // from the remembered take.
    rememberTake({ ...take, uri: 'later.wav' });
    const audio = createDeviceAudio();
    const play = audio.playRecording({ ...take, uri });
    await later();
    expect(lastPlayer()?.address).not.toBe('later.wav');
    lastPlayer()?.report({ finished: true });
    expect(await play).toBe(end);
    expect(audio.environment()).toBe('quiet');
  });

  it('gives up a take that never sounds', async () => {
    const play = createDeviceAudio().playRecording({ ...take, uri: 'take.wav' });
    await later(6000);
    expect(await play).toBe('failed');
  });
});

describe('an interruption', () => {
  async function playUntilPaused() {
    const play = createDeviceAudio().playSample('One two', { url: 'one.mp3' });
    await later();
    lastPlayer()?.report({ position: 1 });
    // Neither playing nor buffering after it was heard counts as a pause by the system, which
    // swaps the 15 s stall limit for 30 s that end in `stopped`.
    lastPlayer()?.report({ position: 1.2, playing: false });
    // Wrapped in an object, because an async function that returned the bare promise would make
    // its caller wait for the end of the sound.
    return { play };
  }

  it('by a long call leaves a file where it was', async () => {
    const { play } = await playUntilPaused();
    await later(20_000);
    // 20 of the 30 s are used up. The background clears the timer, and the return starts the full
    // 30 s anew, so ten minutes away don't count.
    setAppState('background');
    await later(600_000);
    setAppState('active');
    await later(100);
    lastPlayer()?.report({ position: 4, playing: false, finished: true });
    expect([await play, mockUtterances]).toEqual(['ended', []]);
  });

  it('that never ends frees the screen, and nobody reads the text again', async () => {
    const { play } = await playUntilPaused();
    await later(30_000);
    expect([await play, mockUtterances]).toEqual(['stopped', []]);
  });

  it('silences the phone’s voice, which goes on with its last word at the return', async () => {
    const [onStart, onProgress] = [jest.fn(), jest.fn()];
    const play = createDeviceAudio().playSample('One two three', { onStart, onProgress });
    await later();
    lastUtterance()?.onStart?.();
    lastUtterance()?.onWord?.(4);
    setAppState('background');
    // Comes too late: the utterance was given up with the background, so the reached position
    // stays 4.
    lastUtterance()?.onWord?.(8);
    await later(600_000);
    setAppState('active');
    expect(lastUtterance()?.text).toBe('two three');
    lastUtterance()?.onStart?.();
    // Counted from the start of "two three": 4 + 4 gives 8 in the whole text. The second start
    // isn't told, since the text had already begun.
    lastUtterance()?.onWord?.(4);
    lastUtterance()?.onEnd('done');
    expect([await play, onStart.mock.calls.length, onProgress.mock.calls]).toEqual(['ended', 1, [[4], [8]]]);
  });

  it('holds back a file that still loads until the return', async () => {
    const audio = createDeviceAudio();
    void audio.playSample('One', { url: 'one.mp3' });
    await later(1000);
    setAppState('background');
    // Ten times the start limit, which doesn't run in the background. The player is paused, though
    // it was never heard, or it would begin there once loaded.
    await later(60_000);
    expect(lastPlayer()?.isPlaying).toBe(false);
    setAppState('active');
    expect(mockPlayers).toMatchObject([{ isPlaying: true, isRemoved: false }]);
    audio.stop();
  });

  it('lets no sound begin in the background', async () => {
    setAppState('background');
    const audio = createDeviceAudio();
    void audio.playSample('One', { url: 'one.mp3' });
    await later(60_000);
    expect([mockPlayers, mockUtterances]).toEqual([[], []]);
    setAppState('active');
    // The return itself begins the sound, without waiting for a timer or a promise.
    expect(mockPlayers).toHaveLength(1);
    audio.stop();
  });
});
