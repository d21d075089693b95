/*
 * Checks the path from text to marked word: the text is cut into weighted tokens, these become a
 * timeline of fractions, and a follower turns a player's position into word offsets. Known word
 * times replace the estimate where they are given.
 */
import { createSpeechTimeline, followRemote, speechFraction, speechTokens, wordAtTime } from './speech-timeline';

describe('speechTokens', () => {
  // Each token is [start, weight, pause], its weight being the syllables plus 0.3. "Hello," has
  // two vowel groups, hence 2.3, and its comma adds 1.2; the pause of the last token is dropped.
  it.each([
    [
      'a comma is a pause, the last full stop is not',
      'Hello, world.',
      [
        [0, 2.3, 1.2],
        [7, 1.3, 0],
      ],
    ],
    [
      'a lone dash lengthens the pause before it',
      'Wait — what?',
      [
        [0, 1.3, 1.2],
        [7, 1.3, 0],
      ],
    ],
    [
      'unspaced Chinese is spoken character by character',
      '你好。',
      [
        [0, 1.3, 0],
        [1, 1.3, 0],
      ],
    ],
    [
      'a character outside the basic plane takes two units',
      '𠮷好',
      [
        [0, 1.3, 0],
        [2, 1.3, 0],
      ],
    ],
    [
      'Vietnamese letters count by their vowels',
      'Đường về nhà',
      [
        [0, 1.3, 0],
        [6, 1.3, 0],
        [9, 1.3, 0],
      ],
    ],
    [
      'digits take a syllable for every three',
      '2024 123456789',
      [
        [0, 1.3, 0],
        [5, 3.3, 0],
      ],
    ],
    [
      'a quotation mark after the full stop changes nothing',
      '“Go.” Stay',
      [
        [0, 1.3, 2],
        [6, 1.3, 0],
      ],
    ],
    ['punctuation alone is silent', '... !', []],
  ])('%s', (_, text, tokens) => {
    expect(speechTokens(text).map(({ start, weight, pause }) => [start, weight, pause])).toEqual(tokens);
  });
});

// "今日去，飲茶" has five ideographs in one run, enough to be split even across the comma. "我叫" is too
// short, and Hangul doesn't count towards the five.
it.each([
  ['我叫 Anna 今日去，飲茶', [0, 3, 8, 9, 10, 12, 13]],
  ['今日 我哋 去 飲茶', [0, 3, 6, 8]],
  ['안녕하십니까 여러분', [0, 7]],
])('cuts only the unspaced phrases of %s into characters', (text, starts) => {
  expect(speechTokens(text).map(({ start }) => start)).toEqual(starts);
});

// The whole weighs 2.3 + 1.2 + 1.3 = 4.8, so the second word begins at 3.5 / 4.8, about 0.729.
it('estimates the word from the fraction of the speech', () => {
  const wordAt = createSpeechTimeline('Hello, world.');
  expect([-1, 0, 0.72, 0.73, 1].map(wordAt)).toEqual([0, 0, 0, 7, 7]);
  expect(createSpeechTimeline('?!')(0.5)).toBeNull();
});

it.each([
  [1.45, 3, 0.5],
  [0.1, 1, 0],
  [0.475, 1, 0.5],
  [9, 3, 1],
  [1, 0, 0],
])('%s s into a file of %s s is %s of its speech', (time, duration, fraction) => {
  expect(speechFraction(time, duration)).toBeCloseTo(fraction);
});

const TIMES = [
  { at: 0, start: 0.2, end: 0.5 },
  { at: 6, start: 0.6, end: 1 },
];

it('marks no word before the first one', () => {
  expect([0.1, 0.2, 0.59, 0.6, 5].map((time) => wordAtTime(TIMES, time))).toEqual([null, 0, 0, 6, 6]);
});

describe('followRemote', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  // The first position reaches at most 0.2 + 0.3 + 0.06 = 0.56, short of the second word at 0.6.
  // From 0.4 it takes 150 ms to reach 0.61.
  it('reports each word once, runs ahead of the last status for a while, and stops', () => {
    const onProgress = jest.fn();
    const follower = followRemote('Hello world', 1, onProgress, TIMES);
    follower.update(0.2, 2, true);
    jest.advanceTimersByTime(300);
    expect(onProgress.mock.calls).toEqual([[0]]);
    jest.advanceTimersByTime(60);
    expect(onProgress.mock.calls).toEqual([[0]]);
    follower.update(0.4, 2, true);
    jest.advanceTimersByTime(150);
    expect(onProgress.mock.calls).toEqual([[0], [6]]);
    follower.stop();
    follower.update(0.2, 2, false);
    jest.advanceTimersByTime(1000);
    expect(onProgress).toHaveBeenCalledTimes(2);
  });

  // With the usual lead of 0.06 s, 0.59 would already mark the second word.
  it('keeps to the exact place of a paused player', () => {
    const onProgress = jest.fn();
    const follower = followRemote('Hello world', 1, onProgress, TIMES);
    follower.update(0.59, 2, false);
    jest.advanceTimersByTime(500);
    follower.stop();
    expect(onProgress.mock.calls).toEqual([[0]]);
  });
});
