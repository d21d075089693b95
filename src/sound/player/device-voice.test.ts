/*
 * Checks how voices are ranked and how the status of the target language is remembered, against a
 * voice list that each test sets in `mockVoices` before it asks. Answers are kept per language and
 * tag, so the memory is cleared before every test.
 */
import { setTarget } from '@/core/target';
import type { SpeechVoice } from '@/platform/audio/speech.types';
import {
  deviceVoiceStatus,
  onDeviceVoiceChange,
  pickGuideVoice,
  pickSampleVoice,
  recheckDeviceVoice,
} from './device-voice';

/**
 * Read anew at each call; an Error makes the listing fail. Jest lets a mock factory use outer
 * variables only if their names begin with "mock".
 */
let mockVoices: SpeechVoice[] | Error = [];
jest.mock('@/platform/audio/speech', () => ({
  async listVoices() {
    if (mockVoices instanceof Error) throw mockVoices;
    return mockVoices;
  },
}));

/** "en-US network +" is an enhanced voice that speaks over the network. */
const voices = (...ids: string[]): SpeechVoice[] =>
  ids.map((id) => ({
    id,
    name: id,
    language: id.split(' ')[0] ?? '',
    quality: id.includes('+') ? 'enhanced' : 'normal',
  }));

beforeEach(() => recheckDeviceVoice());

// The region counts 4, no network 2, enhanced 1. In the third row "en-US network +" gets 5 and
// both others 6; the sort is stable, so the one listed first wins.
it.each([
  ['en_US', ['en-GB +', 'en-US'], 'en-US'],
  ['en-US', ['en-GB +', 'en_US network'], 'en_US network'],
  ['en-US', ['en-US network +', 'en-US', 'en-US other'], 'en-US'],
  ['en-US', ['en-GB', 'en-AU +'], 'en-AU +'],
  ['en-US', ['de-DE +'], undefined],
])('reads %s with the best of %j', async (tag, ids, best) => {
  mockVoices = voices(...ids);
  expect(await pickSampleVoice({ language: 'en', tag })).toBe(best);
});

// "zh_HK" passes as the exact tag, although its base is not "yue".
it.each([
  [['zh-CN +', 'yue-HK'], 'yue-HK', 'ok'],
  [['zh-CN +', 'zh_HK'], 'zh_HK', 'ok'],
  [['zh-CN +', 'zh-TW'], undefined, 'missing'],
])('never has Cantonese read in Mandarin: %j', async (ids, best, status) => {
  const cantonese = { language: 'yue', tag: 'zh-HK' };
  mockVoices = voices(...ids);
  expect(await pickSampleVoice(cantonese)).toBe(best);
  expect(await deviceVoiceStatus(cantonese)).toBe(status);
});

// Without a tag the scores are 2, 1 and 3.
it('has no bonus for a region when it chooses the voice of the guide', async () => {
  mockVoices = voices('vi', 'vi-VN network +', 'vi-VN +');
  expect(await pickGuideVoice('vi')).toEqual({ voiceId: 'vi-VN +' });
});

it.each([
  ['ok', voices('de-DE', 'en-GB')],
  ['missing', voices('de-DE')],
  ['unknown', []],
  ['unknown', new Error('no speech engine')],
])('calls the voice of the target language %s', async (status, listed) => {
  mockVoices = listed;
  expect(await deviceVoiceStatus()).toBe(status);
});

it('remembers the answer until it is asked to look again, and tells of that and of a new target', async () => {
  const listener = jest.fn();
  const unsubscribe = onDeviceVoiceChange(listener);
  mockVoices = voices('de-DE');
  expect(await deviceVoiceStatus()).toBe('missing');
  mockVoices = voices('en-US');
  expect(await deviceVoiceStatus()).toBe('missing');
  recheckDeviceVoice();
  expect(await deviceVoiceStatus()).toBe('ok');
  // Another language is another key, so this asks afresh and finds no Japanese voice.
  setTarget('ja');
  expect(await deviceVoiceStatus()).toBe('missing');
  expect(listener).toHaveBeenCalledTimes(2);
  unsubscribe();
});
