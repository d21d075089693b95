/*
 * Tests the small rules behind the lab's screens: what a failed take is blamed on, how loud the
 * room is, what is said about a graded word, how two melodies end, and which of the learner's own
 * sentences are kept. Graded words come from the sample answer or from short phoneme lists, both
 * sent through `toPronunciationResult`, so the rules see the same shape as in the app. Some tests
 * change shared settings and have to put them back.
 */
import { appConfig } from '@/core/app-config';
import { i18n } from '@/core/i18n';
import { applyRemoteConfig } from '@/core/remote-config';
import { toPronunciationResult } from '@/services/http/pronunciation';
import { pronounceMixed } from '@/services/mock/pronounce-mixed';
import { describeFix } from './describe-fix';
import { problemFromFlags } from './grade-take';
import { compareEnding, endingSlope, stressPattern } from './intonation';
import { noiseLevel } from './noise-level';
import { canPractise, recentSentences, rememberSentence } from './own-sentences';
import { findWord, placeOf } from './word-place';
import { clarityBars, soundRows, tipKeys, worstPhoneme } from './word-sounds';

const { words } = toPronunciationResult(pronounceMixed);
/**
 * Builds a graded word from raw phonemes. Only the fields under test need to be given.
 */
const wordOf = (phonemes: object[]) =>
  toPronunciationResult({
    engine_version: '1',
    sentence: { accuracy: 1 },
    words: [{ word: 'x', phonemes }],
  }).words[0] ?? fail();
/**
 * Looked up once, with a throw if the sample no longer has a seventh word, so that later checks
 * don't fail on undefined.
 */
const third = words[6] ?? fail();

function fail(): never {
  throw new Error('no such word');
}

it.each([
  [['low_snr', 'clipping'], 'tooLoud'],
  [['too_quiet', 'off_script'], 'tooQuiet'],
  [['not_english'], 'offScript'],
  [['low_snr'], 'tooNoisy'],
  [[], 'unclear'],
  [undefined, 'unclear'],
])('reads the flags %j as %s', (flags, problem) => {
  // Where several flags are set, one problem is named, and not simply the first in the list:
  // clipping wins over the `low_snr` before it. No flags at all read as 'unclear'.
  expect(problemFromFlags(flags)).toBe(problem);
});

it.each([
  [0.56, 'high'],
  [0.55, 'mid'],
  [0.4, 'mid'],
  [0.36, 'low'],
])('calls a noise of %s under a limit of 0.55 %s', (noise, key) => {
  // The limit itself is still 'mid'; only a noise above it is 'high'.
  expect(noiseLevel({ noise, noiseThreshold: 0.55 }).key).toBe(key);
});

describe('a graded word', () => {
  it('is found by its place, by its text, and only in sample data without a take', () => {
    // A second word with the same text but another `ipa`, so that finding by place and finding by
    // text give different objects.
    const twice = [...words, { ...third, ipa: 'again' }];
    const last = twice.at(-1) ?? fail();
    expect(findWord(placeOf(last, twice), twice)).toBe(last);
    // Place 0 holds another word, so the text decides, whatever its case, and the first match is
    // taken.
    expect(findWord({ word: 'THIRD', at: 0 }, twice)).toBe(third);
    expect(findWord({ word: 'gate', at: null })?.text).toBe('gate');
    // Every plain object inherits a property of this name, so a bare lookup by key could find
    // something that is no word.
    expect(findWord({ word: 'constructor', at: null }, words)).toBeNull();
    // This setting is shared with the tests that follow, hence the change back to 'mock' at the
    // end.
    appConfig.dataSource = 'http';
    expect(findWord({ word: 'gate', at: null })).toBeNull();
    appConfig.dataSource = 'mock';
  });

  it('names its mistakes, its weakest sound and its tips', async () => {
    // The texts below are compared in English, so the language has to be loaded before the first
    // of them.
    await i18n.changeLanguage('en');
    const describe = (phonemes: object[]) => describeFix(i18n.t, wordOf(phonemes));
    expect(describeFix(i18n.t, third)).toBe('you said /s/ instead of /θ/, and the final /d/ sound is missing');
    // The substitution doesn't say which sound was heard instead, and the text then names just the
    // weak one.
    expect(
      describe([
        { p: 'T', score: 40, error: 'substitution' },
        { p: 'EH', score: 30 },
      ]),
    ).toBe('the /ɛ/ sound is weak');
    // With no phonemes to blame, the text speaks of the word as a whole.
    expect(describe([])).toBe('this word is weak');
    expect(tipKeys(third)).toEqual([
      { key: 'TH', ipa: 'θ' },
      { key: 'finalStop', ipa: 'd' },
    ]);
    expect(
      tipKeys(
        wordOf([
          { p: 'S', score: 1, error: 'deletion' },
          { p: 'T', score: 90 },
        ]),
      ),
    ).toEqual([{ key: 'S', ipa: 's' }]);
    expect(worstPhoneme(third)?.symbol).toBe('TH');
    // Both sounds are weak, and the lower score wins: 55 against 60.
    expect(
      worstPhoneme(
        wordOf([
          { p: 'S', score: 60 },
          { p: 'T', score: 55 },
        ]),
      )?.symbol,
    ).toBe('T');
    // A score of 90 is good enough that no sound is called the worst.
    expect(worstPhoneme(wordOf([{ p: 'S', score: 90 }]))).toBeNull();
  });

  it('draws its sounds as bars, in rows that fit a phone', () => {
    // Rounds to four decimals, so that floating-point noise doesn't fail the comparison.
    const rounded = (score: number) => clarityBars(score).map((bar) => Math.round(bar * 1e4) / 1e4);
    expect(rounded(75)).toEqual([0.4125, 0.675, 0.525, 0.75, 0.465]);
    // Bars have a lowest height: a score of 5 is drawn like one of 35.
    expect(rounded(5)).toEqual(rounded(35));
    // Five sounds still fit one row. Seven split into 4 and 3, eleven into 4, 4 and 3, so a row
    // isn't left with a single sound.
    expect(
      [0, 5, 7, 11].map((count) => soundRows([...'international'.slice(0, count)]).map((row) => row.length)),
    ).toEqual([[], [5], [4, 3], [4, 4, 3]]);
  });
});

describe('the melody', () => {
  const falls = [0.6, 0.5, 0.4, 0.1];
  const rises = [0.5, 0.5, 0.8, 0.9];

  // A learner's melody of one point has a slope of 0, which beside a falling model still counts as
  // rising. Two slight slopes match, even in opposite directions.
  it.each([
    [falls, rises, 'learnerRises'],
    [rises, falls, 'learnerFalls'],
    [falls, [0.5], 'learnerRises'],
    [[0.5, 0.45], [0.5, 0.55], 'match'],
  ])('compares how %j and %j end: %s', (model, learner, verdict) => {
    expect(compareEnding(model, learner)).toBe(verdict);
  });

  it('follows the threshold of the gateway', () => {
    applyRemoteConfig({ prosody_slope_threshold: 0.5 });
    // The same curves differ in the table above; the higher threshold alone makes them match.
    expect(compareEnding(falls, rises)).toBe('match');
    // Clears the override, which would otherwise reach later tests.
    applyRemoteConfig(null);
    expect([endingSlope([]), endingSlope([1]), endingSlope([1, 3])]).toEqual([0, 0, 2]);
  });

  it('writes the stressed syllable in capitals', () => {
    // Syllables count from 0, and a place past the end leaves all of them in small letters.
    expect([1, 7].map((stressed) => stressPattern(['ba', 'na', 'na'], stressed))).toEqual(['ba-NA-na', 'ba-na-na']);
  });
});

it('takes sentences that hold words and fit', () => {
  // The limit is 300 characters as the learner sees them: 299 letters and an emoji fit, although
  // the string's `length` is 301. Signs without any letter don't count as a sentence.
  const sentences = ['Hi!', 'Xin chào', '你好', '?! …', '', 'a'.repeat(300), `${'a'.repeat(299)}😀`, 'a'.repeat(301)];
  expect(sentences.map(canPractise)).toEqual([true, true, true, false, false, true, true, false]);
});

it('remembers five sentences for each language, newest first', () => {
  for (const sentence of ['1', '2', '3', '4', '5', '6', '3']) rememberSentence('en', sentence);
  rememberSentence('ja', '一');
  // The repeated '3' moves to the front instead of standing there twice, '1' drops out as the
  // oldest, and the Japanese sentence stays in its own list.
  expect(recentSentences('en')).toEqual(['3', '6', '5', '4', '2']);
});
