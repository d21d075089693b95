/*
 * Runs the web speech module against a fake browser and fake timers. The module remembers the
 * current text, the last stop and its wait for voices in module variables, so each test loads a
 * fresh copy through `require`. The tests then fire the utterances' events themselves and compare
 * what the callbacks received.
 */
import type { SpeechEnd } from './speech.types';

type Utterance = SpeechSynthesisUtterance & { text: string };

/** A browser whose voices arrive a moment after the page. */
function openBrowser() {
  const voices = [{ voiceURI: 'anna', name: 'Anna', lang: 'de-DE' }] as SpeechSynthesisVoice[];
  const browser = Object.assign(new EventTarget(), {
    listed: [] as SpeechSynthesisVoice[],
    said: [] as Utterance[],
    // Empty until `load` has run, as in a page that has just opened.
    getVoices: () => browser.listed,
    speak: (utterance: Utterance) => browser.said.push(utterance),
    // Reports the interruption to the last utterance at once, even if that one has already ended;
    // the module must ignore such late events.
    cancel: () => browser.said.at(-1)?.onerror?.({ error: 'interrupted' } as SpeechSynthesisErrorEvent),
  });
  const load = () => {
    browser.listed = voices;
    browser.dispatchEvent(new Event('voiceschanged'));
  };
  class SpeechSynthesisUtterance {
    constructor(readonly text: string) {}
  }
  Object.assign(globalThis, { speechSynthesis: browser, SpeechSynthesisUtterance });
  return { browser, load, speech: require('./speech.web') as typeof import('./speech.web') };
}

beforeEach(() => {
  jest.resetModules();
  // These also control `Date.now`, by which the module measures the pause after a stop.
  jest.useFakeTimers();
});
afterEach(() => {
  // The last test needs a global scope without speech, and the module checks for it at each call.
  Reflect.deleteProperty(globalThis, 'speechSynthesis');
  jest.useRealTimers();
});

it.each([
  ['that load late', true, ['anna']],
  ['that never come', false, []],
])('waits for voices %s', async (_, doLoad, ids) => {
  const { load, speech } = openBrowser();
  const listed = speech.listVoices();
  // Lets the module begin to listen, with 800 of its 1000 ms of waiting still left.
  await jest.advanceTimersByTimeAsync(200);
  if (doLoad) load();
  else await jest.advanceTimersByTimeAsync(1000);
  expect((await listed).map(({ id }) => id)).toEqual(ids);
});

it('speaks with the chosen voice, tells of each word and of the end', async () => {
  const { browser, load, speech } = openBrowser();
  load();
  const words: number[] = [];
  const ends: SpeechEnd[] = [];
  const say = () =>
    speech.speak('Guten Tag', {
      language: 'de',
      voiceId: 'anna',
      rate: 0.75,
      onWord: (at) => words.push(at),
      onEnd: (end) => ends.push(end),
    });
  say();
  const utterance = browser.said[0];
  expect(utterance).toMatchObject({ text: 'Guten Tag', lang: 'de', rate: 0.75, voice: { name: 'Anna' } });
  // The sentence boundary must be dropped; 6 is where "Tag" begins in "Guten Tag".
  for (const [name, charIndex] of [
    ['sentence', 0],
    ['word', 0],
    ['word', 6],
  ] as const) {
    utterance?.onboundary?.({ name, charIndex } as SpeechSynthesisEvent);
  }
  utterance?.onend?.({} as SpeechSynthesisEvent);
  say();
  // Both the fake's `onerror` and `stopSpeaking` itself report this end, yet 'stopped' may appear
  // only once in `ends`.
  await speech.stopSpeaking();
  // Without this pause the next text would still be waiting, and `said.at(-1)` would be the
  // stopped one.
  await jest.advanceTimersByTimeAsync(50);
  say();
  browser.said.at(-1)?.onerror?.({ error: 'synthesis-failed' } as SpeechSynthesisErrorEvent);
  expect(words).toEqual([0, 6]);
  expect(ends).toEqual(['done', 'stopped', new Error('synthesis-failed')]);
});

it('leaves the browser a moment after a stop, in which it would lose the next text', async () => {
  const { browser, load, speech } = openBrowser();
  load();
  const say = (text: string) => speech.speak(text, { language: 'de', onEnd: (end) => ends.push([text, end]) });
  const ends: [string, SpeechEnd][] = [];
  say('one');
  await speech.stopSpeaking();
  say('two');
  await speech.stopSpeaking();
  say('three');
  // "two" and "three" both wait for the 50 ms to pass. When their timers fire, "two" is no longer
  // the current text and stays unsaid.
  expect(browser.said.map(({ text }) => text)).toEqual(['one']);
  await jest.advanceTimersByTimeAsync(50);
  browser.said.at(-1)?.onend?.({} as SpeechSynthesisEvent);
  // Nothing is being said by now, so this cancels nothing and "four" begins without a wait.
  await speech.stopSpeaking();
  say('four');
  expect(browser.said.map(({ text }) => text)).toEqual(['one', 'three', 'four']);
  expect(ends).toEqual([
    ['one', 'stopped'],
    ['two', 'stopped'],
    ['three', 'done'],
  ]);
});

it('says so when the browser has no speech at all', async () => {
  // No `openBrowser` here: the module has to load and answer without the speech globals.
  const speech = require('./speech.web') as typeof import('./speech.web');
  const onEnd = jest.fn();
  speech.speak('Hello', { language: 'en', onEnd });
  expect(onEnd).toHaveBeenCalledWith(expect.any(Error));
  expect(await speech.listVoices()).toEqual([]);
});
