/*
 * Checks how the engine's raw grading becomes levels, IPA and a word to practise first. Apart from
 * the direct cases for scoreToLevel and worstLevel, the tests use helpers that wrap a phoneme in a
 * word and a word in a sentence, then parse the whole, so the schema is exercised too. The
 * thresholds come from shared configuration, which is reset after each test.
 */
import { applyRemoteConfig, setTargetTuning } from '@/core/remote-config';
import { scoreToLevel, toPronunciationResult, worstLevel } from './pronunciation-result.records';

const grade = (words: unknown[], more = {}) =>
  toPronunciationResult({ engine_version: 'e1', sentence: { accuracy: 80 }, words, ...more });
const gradeWord = (word: object) => grade([{ word: 'cat', ...word }]).words[0];
/**
 * Score 20 with confidence 0.9 is bad and sure enough to report an error; each case overrides just
 * what it is about.
 */
const gradePhoneme = (phoneme: object) =>
  gradeWord({ phonemes: [{ p: 'TH', score: 20, confidence: 0.9, ...phoneme }] })?.phonemes[0];

// Tuning outlives the test that sets it and would shift the levels in later ones.
afterEach(() => {
  setTargetTuning(null);
  applyRemoteConfig({});
});

// The bound for "good" is inclusive: 75 reaches it and 74.9 doesn't. Scores are clamped, so 120
// counts as 100 and -5 as 0. A low score of 30 softens to "near" at confidence 0.5, but stays
// "bad" at 0.7.
it.each([
  [75, undefined, 'good'],
  [74.9, undefined, 'near'],
  [120, undefined, 'good'],
  [-5, undefined, 'bad'],
  [30, 0.5, 'near'],
  [30, 0.7, 'bad'],
  [undefined, undefined, 'none'],
  [null, undefined, 'none'],
])('calls a score of %s with confidence %s %s', (score, confidence, level) => {
  expect(scoreToLevel(score, confidence)).toBe(level);
});

it('grades by the thresholds of the moment', () => {
  // The same 80 changes level because the thresholds are read at each grading, not once at import.
  expect(gradeWord({ accuracy: 80 })?.level).toBe('good');
  setTargetTuning({ score_good_min: 85 });
  expect(gradeWord({ accuracy: 80 })?.level).toBe('near');
});

it('ranks "none" between good and near', () => {
  expect([worstLevel([]), worstLevel(['good', 'none']), worstLevel(['none', 'near', 'good'])]).toEqual([
    'none',
    'none',
    'near',
  ]);
});

// For reporting an error, missing confidence counts as 1. An IPA sent by the engine wins over the
// one looked up: "S" alone gives s, but with said_ipa "z" it gives z.
it.each([
  ['without doubt', { error: 'deletion', confidence: undefined }, { error: 'deletion' }],
  ['with the sound heard', { error: 'substitution', said: 'S' }, { error: 'substitution', saidIpa: 's' }],
  ['with its IPA', { error: 'substitution', said: 'S', said_ipa: 'z' }, { error: 'substitution', saidIpa: 'z' }],
  ['with an empty sound', { error: 'substitution', said: 'S', said_ipa: '' }, { error: 'substitution' }],
])('reports an error %s', (_case, members, reported) => {
  // toStrictEqual tells an absent key from an undefined one, so saidIpa must be left out when
  // there is none.
  expect(gradePhoneme(members)).toStrictEqual({ symbol: 'TH', ipa: 'θ', score: 20, level: 'bad', ...reported });
});

it('keeps an error to itself that the engine doubts', () => {
  // 0.6 is below the least confidence for an error, so error and saidIpa both go, and the low
  // score reads "near".
  const doubted = { error: 'substitution', confidence: 0.6, said: 'S' };
  expect(gradePhoneme(doubted)).toStrictEqual({ symbol: 'TH', ipa: 'θ', score: 20, level: 'near' });
});

const sound = (p: string, ipa?: string) => ({ p, ipa, score: 90 });

// One sound without IPA sends the whole word to the table, so in the last row the "x" of K and T
// is ignored and the result is /kæt/.
it.each([
  ['its own IPA', { ipa: 'kat', phonemes: [sound('K', 'k')] }, '/kat/'],
  ['no sounds', { ipa: '' }, null],
  ['the IPA of all sounds', { phonemes: [sound('K', 'k'), sound('AE1', 'a')] }, '/ka/'],
  ['the IPA of some sounds', { phonemes: [sound('K', 'x'), sound('AE1'), sound('T', 'x')] }, '/kæt/'],
])('writes the IPA of a word with %s', (_case, word, ipa) => {
  expect(gradeWord(word)?.ipa).toBe(ipa);
});

// In the last row the word has neither level nor accuracy, so it is "none" itself, and a good
// sound doesn't lift it.
it.each([
  ['accent', 'ok', 'near'],
  ['ok', 'error', 'bad'],
  [undefined, 'ok', 'none'],
])('takes the worst of a word (%s) and its sounds (%s)', (level, soundLevel, worst) => {
  expect(gradeWord({ level, phonemes: [{ ...sound('K'), level: soundLevel }] })?.level).toBe(worst);
});

// Level goes before score: b has the lowest score, 20, but is only "near", so c leads with 30. A
// missing score sorts as 101, and equals keep their order because sort is stable.
it.each([
  [
    'the lowest score of the worst level',
    [
      ['a', 'error', 40],
      ['b', 'accent', 20],
      ['c', 'error', 30],
    ],
    'c',
    2,
  ],
  [
    'the first of equals',
    [
      ['a', 'error'],
      ['b', 'error'],
    ],
    'a',
    2,
  ],
  [
    'a scored word before one without score',
    [
      ['a', 'error'],
      ['b', 'error', 10],
    ],
    'b',
    2,
  ],
  ['nothing when all is well', [['a', 'ok', 90]], undefined, 0],
])('practises first %s', (_case, words, first, badCount) => {
  const result = grade(words.map(([word, level, accuracy]) => ({ word, level, accuracy })));
  expect([result.fixFirst?.text, result.badCount]).toEqual([first, badCount]);
});

it('reads the whole sentence', () => {
  expect(grade([])).toStrictEqual({
    engineVersion: 'e1',
    unavailable: [],
    understandable: 80,
    accent: null,
    fluency: null,
    words: [],
    badCount: 0,
    fixFirst: null,
  });
  // A fluency of 0 is a real score and must not become null, which `||` in place of `??` would
  // cause.
  const sentence = { accuracy: 80, fluency: 0, ga_accent: 55 };
  expect(grade([], { sentence, unavailable: ['prosody'] })).toMatchObject({
    accent: 55,
    fluency: 0,
    unavailable: ['prosody'],
  });
  expect(() => grade([{ word: '' }])).toThrow();
});
