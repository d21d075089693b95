/*
 * Checks when the speech client asks the gateway for a recording, when it answers from memory, and
 * when it gives null so that the phone speaks. The tests share one gateway, while each creates its
 * own client and so starts with an empty memory.
 */
import { setTarget } from '@/core/target';
import { clearToken, setToken } from '../../token-store';
import { type Gateway, startGateway, testContext } from '../testing';
import { createHttpTts } from './tts';

let gateway: Gateway;
beforeAll(async () => {
  gateway = await startGateway();
});
// Token and target live outside the client, so a test that changes them would otherwise affect the
// next one.
beforeEach(() => {
  gateway.reset();
  setToken('t1');
  setTarget('en');
});
afterAll(() => gateway.close());

const answerUrl = (url: string | null) => gateway.answer({ json: { audio_url: url } });

it('asks once for each text and language', async () => {
  const tts = createHttpTts(testContext(gateway));
  answerUrl('https://x/pain-en.mp3');
  expect(await tts.sampleUrl('pain')).toBe('https://x/pain-en.mp3');
  setTarget('fr');
  answerUrl('https://x/pain-fr.mp3');
  expect(await tts.sampleUrl('pain')).toBe('https://x/pain-fr.mp3');
  // The known recording is looked up before the token is, so it is still found after signing out.
  clearToken();
  setTarget('en');
  expect(await tts.sampleUrl('pain')).toBe('https://x/pain-en.mp3');
  // Three calls made two requests: the third was answered from memory under 'en pain'.
  expect(gateway.requests.map(({ path, json, headers }) => [path, json, headers['x-target-language']])).toEqual([
    ['/v1/tts', { text: 'pain' }, 'en'],
    ['/v1/tts', { text: 'pain' }, 'fr'],
  ]);
});

// Null is never remembered, whether it comes from a missing token, an empty answer or a failure,
// so the last call still gets its recording.
it('leaves the text to the phone, and asks again the next time', async () => {
  const tts = createHttpTts(testContext(gateway));
  clearToken();
  expect(await tts.sampleUrl('hi')).toBeNull();
  expect(gateway.requests).toEqual([]);
  setToken('t1');
  answerUrl(null);
  expect(await tts.sampleUrl('hi')).toBeNull();
  gateway.answer({ status: 500 });
  expect(await tts.sampleUrl('hi')).toBeNull();
  answerUrl('https://x/hi.mp3');
  expect(await tts.sampleUrl('hi')).toBe('https://x/hi.mp3');
});

it('does not let the learner wait for more than five seconds', async () => {
  // These stay real because the exchange with the gateway still needs them to make progress.
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
  gateway.answer({ delayMs: 60_000 });
  const url = createHttpTts(testContext(gateway)).sampleUrl('late');
  // Moves the clock only once the request has arrived, so that the time runs out while the answer
  // is awaited.
  while (gateway.requests.length === 0) await new Promise((resolve) => setImmediate(resolve));
  jest.advanceTimersByTime(5000);
  expect(await url).toBeNull();
  jest.useRealTimers();
});
