/*
 * Tests the device's audio from outside, with the player, the speech voice and the audio mode
 * replaced by fakes. A test starts a sound, lets pending promises run with `later`, plays the
 * phone's part through `report`, `onStart` and `onEnd`, and then checks how the sound ended. Time
 * is faked too, so limits of many seconds pass at once. The fakes share lists that are renewed
 * before each test.
 */
import type { PlayerStatus } from '@/platform/audio/player.types';
import type { SpeakOptions, SpeechVoice } from '@/platform/audio/speech.types';
import { forgetTakes, rememberTake } from '../recording/last-take';
import { createDeviceAudio } from './device-audio';
import { recheckDeviceVoice } from './device-voice';

/** The players and the speech voice of a phone, worked by hand. */
type FakePlayer = {
  address: string;
  rate: number;
  isRemoved: boolean;
  /**
   * Fills up what the test leaves out with a file that plays at position 0 of 4; once the sound
   * has unsubscribed, it does nothing.
   */
  report: (status: Partial<PlayerStatus>) => void;
};
/**
 * Jest lifts `jest.mock` above the imports and lets its factories use outer variables only if
 * their names begin with `mock`.
 */
let mockPlayers: FakePlayer[] = [];
let mockUtterances: (SpeakOptions & { text: string })[] = [];
let mockVoices: SpeechVoice[] = [];

jest.mock('@/platform/audio/player', () => ({
  createAudioPlayer(address: string) {
    // Throws before a player is listed, so `lastPlayer()` stays undefined for such a file.
    if (address === 'unplayable') throw new Error(address);
    let listener: ((status: PlayerStatus) => void) | undefined;
    const player: FakePlayer = {
      address,
      rate: 1,
      isRemoved: false,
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
      play() {},
      // Refuses every time, so each check of `isRemoved` also shows that a failed pause doesn't
      // keep the player from being removed.
      pause() {
        throw new Error('a player may refuse');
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
  // Ends old utterances again as well; a sound that is already over ignores that.
  stopSpeaking: async () => {
    for (const { onEnd } of mockUtterances) onEnd('stopped');
  },
}));
// The mode can't be set in any of these tests, and sounds must play all the same.
jest.mock('@/platform/audio/mode', () => ({ setAudioMode: () => Promise.reject(new Error('not now')) }));

const voice = (language: string): SpeechVoice => ({ id: language, name: language, language, quality: 'normal' });
/**
 * Even with 0 ms it lets waiting promises go on. Without it a player may not exist yet, and
 * `lastPlayer()?.report` would skip the report without an error.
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
  // Takes are remembered outside the audio object, so one would otherwise reach the next test.
  forgetTakes();
  jest.useRealTimers();
});

describe('playSample', () => {
  it('plays the file at the learner’s rate, marks its words and says that it was heard to the end', async () => {
    const [onStart, onProgress] = [jest.fn(), jest.fn()];
    // Gives the words { at: 0, start: 0, end: 1 } and { at: 4, start: 1, end: 2 }; 'two' begins at
    // character 4 of the text. Four reports must lead to only two calls of `onProgress`, one for
    // each word.
    const wordTimes = [0, 4].map((at, start) => ({ at, start, end: start + 1 }));
    const play = createDeviceAudio().playSample('One two', {
      url: 'one.mp3',
      rate: 0.75,
      onStart,
      onProgress,
      wordTimes,
    });
    await later();
    lastPlayer()?.report({ buffering: true });
    expect(onStart).not.toHaveBeenCalled();
    lastPlayer()?.report({});
    lastPlayer()?.report({ position: 1 });
    lastPlayer()?.report({ position: 4, playing: false, finished: true });
    expect(await play).toBe('ended');
    expect([onStart.mock.calls, onProgress.mock.calls]).toEqual([[['ai']], [[0], [4]]]);
    expect(lastPlayer()).toMatchObject({ rate: 0.75, isRemoved: true });
  });

  // The last column tells who was heard: 'ai' comes first only where the file had begun to sound
  // before it failed. The times are the limits for starting, 6000, and for standing still, 15,000.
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

  it('reads the text when a file can’t even be opened, and asks for a model recording first', async () => {
    const sampleUrl = jest.fn(async () => 'unplayable');
    void createDeviceAudio({ sampleUrl }).playSample('Hello');
    await later();
    expect(sampleUrl).toHaveBeenCalledWith('Hello');
    expect(mockUtterances).toHaveLength(1);
  });

  // An empty list of voices doesn't fail at once as a list without the language does: the text is
  // still handed over, and the start limit of 6000 ends it. In the last row the voice has begun,
  // so at rate 1 the limit is 10,000 + 300 * 5 = 11,500, which 12,000 passes.
  it.each([
    ['there is nothing to say', ' ', ['en-US'], 0],
    ['the phone has no voice of the language', 'Hello', ['vi-VN'], 0],
    ['the voice never begins', 'Hello', [], 6000],
    ['the voice never says that it is done', 'Hello', ['en-GB'], 12_000],
  ])('fails when %s', async (_, text, voices, ms) => {
    mockVoices = voices.map(voice);
    const play = createDeviceAudio().playSample(text);
    await later();
    if (voices.includes('en-GB')) lastUtterance()?.onStart?.();
    await later(ms);
    expect(await play).toBe('failed');
  });

  // Being stopped must not count as a failure, or the speech voice would step in for the file.
  it('is stopped at once, without a second voice', async () => {
    const audio = createDeviceAudio();
    const play = audio.playSample('Hello', { url: 'hello.mp3' });
    await later();
    lastPlayer()?.report({});
    audio.stop();
    expect(await play).toBe('stopped');
    expect(lastPlayer()?.isRemoved).toBe(true);
    expect(mockUtterances).toEqual([]);
  });

  it('gives way to a newer sound, also while it still looks for its file', async () => {
    const audio = createDeviceAudio({
      // The search for 'slow' never ends, so only the newer sound can settle the first one. The
      // others get null and are read by the speech voice.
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

// Each stop is first tried on the other kind of sound, which must keep its player.
it('ends the guide with stopGuide alone, and everything else with stop', async () => {
  const audio = createDeviceAudio();
  const guide = audio.playGuide('Xin chào', { language: 'vi', url: 'guide.mp3' });
  await later();
  lastPlayer()?.report({});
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

// With no voices listed, the language alone goes to the phone, without a voice id.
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

// Here the list isn't empty: it holds just the en-US voice set before each test, so nothing may be
// spoken.
it('keeps the guide silent on a phone that would read it in another language', async () => {
  expect(await createDeviceAudio().playGuide('Xin chào', { language: 'vi' })).toBe('failed');
  expect(mockUtterances).toEqual([]);
});

describe('playRecording', () => {
  const take = {
    durationMs: 900,
    summary: { noiseDb: -62, speechDb: -24, snrDb: 38, windows: 9 },
    verdict: 'ok' as const,
  };

  // The sample must go on playing, so a missing take has to be noticed before the running sound is
  // stopped.
  it('leaves everything as it is when there is no take', async () => {
    const audio = createDeviceAudio();
    void audio.playSample('Hello', { url: 'hello.mp3' });
    await later();
    expect(await audio.playRecording()).toBe('failed');
    expect(lastPlayer()?.isRemoved).toBe(false);
    expect(audio.environment()).toBe('unknown');
  });

  it.each([
    ['take.wav', 'ended'],
    ['unplayable', 'failed'],
  ])('plays %s, which %s', async (uri, end) => {
    rememberTake({ ...take, uri });
    const audio = createDeviceAudio();
    const play = audio.playRecording();
    await later();
    // The unplayable take has no player, so this reaches only the first row; a file that finishes
    // in its very first report still counts as played.
    lastPlayer()?.report({ finished: true });
    expect(await play).toBe(end);
    expect(audio.environment()).toBe('quiet');
  });

  it('gives up a take that never sounds', async () => {
    rememberTake({ ...take, uri: 'take.wav' });
    const play = createDeviceAudio().playRecording();
    await later(6000);
    expect(await play).toBe('failed');
  });
});
