/*
 * Checks which explanations are spoken, how often, and what ends them. mockPlay records each
 * request for speech, and mockEnd settles the latest one, so a test itself decides when a speech
 * is over. Fake timers move the delays and the age of the cached clips. The guide keeps its state
 * in module variables that outlive a test, so each one starts from cleared storage and ends with
 * stopGuide, and a test that enters a screen has to leave it again.
 */
import { i18n } from '@/core/i18n';
import { applyRemoteConfig } from '@/core/remote-config';
import { KEYS, storage } from '@/core/storage';
import type { PlayEnd, PlayGuideOptions } from '@/sound/device.types';
import { isAudioPlaying, setRecordingActive, subscribeAudioPlaying } from '@/sound/guide-gate';
import { onUnheard } from '@/sound/player/unheard';
import { loadGuideAudio } from './guide-clips';
import type { GuideKey } from './guide-keys';
import {
  announceGuide,
  enterGuideScreen,
  getGuideState,
  leaveGuideScreen,
  scheduleGuide,
  skipGuide,
  speakGuide,
  stopGuide,
  subscribeGuide,
  turnOffGuide,
  wouldAutoSpeak,
} from './guide-voice';

/**
 * Null is the answer of a gateway that can't be reached, after which areClipsKnown is false; an
 * empty object means that it has no recordings.
 */
let mockClips: Record<string, { text: string; url: string | null }> | null = null;
const mockFetch = jest.fn(async () => mockClips);
const mockPlay = jest.fn();
let mockEnd: (end?: PlayEnd) => void = () => {};
let mockVoices: object[] = [];
let mockIsHeard = true;

// Jest lifts this call above the imports, so the mock variables may be read only inside functions
// that run later.
jest.mock('@/services', () => ({
  services: {
    guide: { audio: () => mockFetch() },
    audio: {
      playGuide: (text: string, options: PlayGuideOptions) =>
        new Promise<PlayEnd | undefined>((resolve) => {
          mockPlay(text, options);
          // As when a recording breaks off and the phone's voice begins again.
          if (mockIsHeard) options.onStart?.();
          // Both starts store the same count, as speakGuide works it out beforehand: from 0, each
          // writes 1. Were each to add one, the lesson limited to two would fall silent on its
          // second visit.
          if (mockIsHeard) options.onStart?.();
          mockEnd = resolve;
        }),
      // Settles without 'failed', so a speech that was stopped isn't reported as unheard.
      stopGuide: () => mockEnd(),
    },
  },
}));

jest.mock('@/platform/audio/speech', () => ({ listVoices: async () => mockVoices }));

const later = (ms = 0) => jest.advanceTimersByTimeAsync(ms);

/** One visit of a screen, whose explanation is heard to its end. */
async function visit(key: GuideKey) {
  const before = mockPlay.mock.calls.length;
  announceGuide(key);
  const cancel = scheduleGuide(key, 450);
  await later(450);
  mockEnd();
  await later();
  cancel();
  return mockPlay.mock.calls.length > before ? 'spoken' : 'silent';
}

beforeEach(async () => {
  jest.useFakeTimers();
  for (const key of storage.keys()) storage.remove(key);
  applyRemoteConfig({});
  await i18n.changeLanguage('en');
  mockPlay.mockClear();
  mockIsHeard = true;
});
afterEach(() => {
  // Runs while the fake timers are still in place, so that the timer of an open announcement is
  // cleared on the clock that made it.
  stopGuide();
  jest.useRealTimers();
});

// Zero means opposite things here: lessonRepeats 0 sets no limit, while autoRepeats 0 keeps an
// ordinary screen silent, since no count is below it.
it.each<[string, GuideKey, Record<string, unknown>, string[]]>([
  ['an ordinary screen explains itself once', 'today', {}, ['spoken', 'silent']],
  ['a lesson explains itself on each visit', 'labRecord', {}, ['spoken', 'spoken', 'spoken']],
  ['a lesson keeps to its limit', 'labRecord', { lesson_repeats: 2 }, ['spoken', 'spoken', 'silent']],
  ['an ordinary screen keeps to its own', 'today', { auto_repeats: 0 }, ['silent']],
  ['nothing is explained where the voice isn’t offered', 'labRecord', { enabled: false }, ['silent']],
])('%s', async (_, key, config, visits) => {
  applyRemoteConfig({ guide: { voice: config } });
  for (const expected of visits) expect(await visit(key)).toBe(expected);
});

it('ends an announcement that no screen schedules, and takes back one whose screen is left', async () => {
  announceGuide('labRecord');
  await later(1900);
  // Takes over the open announcement and clears its limit of 2000 ms: at 1900 + 449 = 2349 ms it
  // is still pending.
  const cancel = scheduleGuide('labRecord', 450);
  await later(449);
  expect(getGuideState().pending).toBe('labRecord');
  cancel();
  expect(getGuideState().pending).toBeNull();
  announceGuide('labRecord');
  await later(2000);
  expect(getGuideState().pending).toBeNull();
  expect(mockPlay).not.toHaveBeenCalled();
  expect(storage.getNumber(`${KEYS.guideCount}.labRecord`)).toBeUndefined();
});

it('tells nobody of an announcement while the screen is still being drawn', async () => {
  const listener = jest.fn();
  const unsubscribe = subscribeGuide(listener);
  announceGuide('labRecord');
  expect(getGuideState().pending).toBe('labRecord');
  expect(listener).not.toHaveBeenCalled();
  await later();
  expect(listener).toHaveBeenCalled();
  unsubscribe();
});

it('repeats an explanation on demand without counting it, also when the voice is off', async () => {
  turnOffGuide();
  expect(getGuideState()).toMatchObject({ turnedOff: true, offerOff: false });
  expect(wouldAutoSpeak('labRecord')).toBe(false);
  void speakGuide('labRecord', { force: true });
  expect(getGuideState()).toMatchObject({ speaking: 'labRecord', turnedOff: false });
  mockEnd();
  await later();
  expect(getGuideState().speaking).toBeNull();
  expect(storage.getNumber(`${KEYS.guideCount}.labRecord`)).toBeUndefined();
});

it.each([
  ['as soon as an open microphone has made way for it', false, 'labRecord'],
  ['only where it was asked for', true, null],
])('is heard on demand %s', async (_case, hasLeft, heard) => {
  enterGuideScreen('labRecord');
  setRecordingActive(true);
  // Asking for the guide holds the audio as playing, and this listener answers by ending the
  // recording. speakGuide goes on only after that, and only if its screen is still the current
  // one.
  const stopListening = subscribeAudioPlaying(() => setRecordingActive(false));
  void speakGuide('labRecord', { force: true });
  if (hasLeft) leaveGuideScreen('labRecord');
  await later();
  stopListening();
  expect([getGuideState().speaking, isAudioPlaying()]).toEqual([heard, false]);
  leaveGuideScreen('labRecord');
});

it('does not begin again when the learner has asked before the screen explains itself', async () => {
  announceGuide('labRecord');
  scheduleGuide('labRecord', 450);
  void speakGuide('labRecord', { force: true });
  // The scheduled turn finds the same key speaking and waits for that speech instead of starting
  // another, so the announcement stays pending until it ends.
  await later(450);
  expect(mockPlay).toHaveBeenCalledTimes(1);
  expect(getGuideState().pending).toBe('labRecord');
  mockEnd();
  await later();
  expect(getGuideState()).toMatchObject({ speaking: null, pending: null });
});

it('offers to be turned off at the third and the tenth skip', () => {
  const offers = Array.from({ length: 12 }, (_, index) => {
    skipGuide();
    const { offerOff } = getGuideState();
    // Clears the offer, which would otherwise still stand at the fourth skip; the count in storage
    // goes on.
    if (offerOff) turnOffGuide();
    return offerOff ? index + 1 : 0;
  });
  expect(offers.filter(Boolean)).toEqual([3, 10]);
});

it('leaves the explanation of another screen alone, and returns to the screen below', async () => {
  enterGuideScreen('conversation');
  enterGuideScreen('convSuggestions');
  void speakGuide('conversation', { force: true });
  leaveGuideScreen('convSuggestions');
  expect(getGuideState()).toMatchObject({ screen: 'conversation', speaking: 'conversation' });
  leaveGuideScreen('conversation');
  expect(getGuideState()).toMatchObject({ screen: null, speaking: null });
});

it('doesn’t let the late end of a stopped speech end the next one', async () => {
  void speakGuide('today', { force: true });
  const endFirst = mockEnd;
  // Keeps stopGuide from settling the first speech, which then ends only after the second has
  // begun. speakGuide compares the promises and leaves the state of the newer one alone.
  mockEnd = () => {};
  stopGuide();
  void speakGuide('labRecord', { force: true });
  endFirst();
  await later();
  expect(getGuideState().speaking).toBe('labRecord');
});

describe('recorded explanations', () => {
  const spokenFrom = async () => {
    void speakGuide('today', { force: true });
    await later();
    return mockPlay.mock.lastCall?.[1].url;
  };

  it('serve only the text that they were made from, in its language', async () => {
    mockClips = {
      today: { text: i18n.t('guide.today'), url: 'today.mp3' },
      practice: { text: 'an older wording', url: 'practice.mp3' },
    };
    await loadGuideAudio(true);
    expect(await spokenFrom()).toBe('today.mp3');
    void speakGuide('practice', { force: true });
    expect(mockPlay.mock.lastCall?.[1].url).toBeUndefined();
    await i18n.changeLanguage('vi');
    expect(await spokenFrom()).toBeUndefined();
  });

  it('are fetched again after ten minutes, and kept when that fails', async () => {
    mockClips = { today: { text: i18n.t('guide.today'), url: 'today.mp3' } };
    await loadGuideAudio(true);
    mockFetch.mockClear();
    await later(599_000);
    await loadGuideAudio();
    expect(mockFetch).not.toHaveBeenCalled();
    // Makes the clips exactly 600000 ms old, and only younger ones count as fresh.
    await later(1000);
    mockClips = null;
    // The forced call joins the request that is under way. Its null answer leaves the clips of the
    // same language in place.
    await Promise.all([loadGuideAudio(), loadGuideAudio(true)]);
    expect(mockFetch).toHaveBeenCalledTimes(1);
    expect(await spokenFrom()).toBe('today.mp3');
  });
});

it('stays silent without a text', async () => {
  await speakGuide('nowhere' as GuideKey, { force: true });
  expect(mockPlay).not.toHaveBeenCalled();
});

it.each([
  ['asked for, no voice', true, [], false, true],
  ['asked for, a voice that fails', true, [{ id: 'Ann', language: 'en-US' }], false, false],
  ['asked for, heard until a call came', true, [{ id: 'Ann', language: 'en-US' }], true, undefined],
  ['not asked for', false, [], false, undefined],
])('tells why instructions were silent: %s', async (_what, force, voices, isHeard, lacksVoice) => {
  // An empty answer makes the clips known without a recording, so lacksVoice depends on the
  // phone's voices alone.
  mockClips = {};
  await loadGuideAudio(true);
  const told = jest.fn();
  const stop = onUnheard(told);
  mockVoices = voices;
  mockIsHeard = isHeard;
  void speakGuide('labRecord', { force });
  mockEnd('failed');
  await later();
  stop();
  // Undefined stands for no report at all: nobody is told when the speech was heard or wasn't
  // asked for.
  expect(told.mock.lastCall?.[0].lacksVoice).toBe(lacksVoice);
});
