/*
 * Pins down how typed codes are split, judged and turned into candidates, using a tiny dictionary.
 */
import { isSyllable, lookupCandidates, splitSyllables, syllablePieces, typedWithRealIme } from './ime-syllables';

/**
 * "nei" also begins "neing", and 尼 stands under three keys, so that prefixes and duplicates are
 * put to the test.
 */
const syllables = ['gin', 'hou', 'nei', 'neing', 'zoi'];
const dictionary = {
  syllables,
  candidates: { nei: ['你', '尼'], neing: ['寧', '尼'], hou: ['好'] },
  phrases: { neihou: ['你好'], neihouzoi: ['你好再'], neigin: ['尼'] },
};

// In "abcd" the longer "ab" would leave "cd", which cannot be split, so "a" wins.
it.each([
  ['abc', ['ab', 'c']],
  ['abcd', ['a', 'bcd']],
  ['', []],
  ['a b', null],
])('splits "%s" into %j', (text, split) => {
  expect(splitSyllables(text, ['a', 'ab', 'b', 'bc', 'c', 'bcd'])).toEqual(split);
});

it('knows a syllable in any case and with its tone', () => {
  expect(['NEI5', 'ne'].map((code) => isSyllable(code, syllables))).toEqual([true, false]);
});

// "hxhou" is invalid as a whole, although "hou" ends it.
it.each([
  ['Nei5ho', ['nei ok', 'ho partial']],
  ['neihxhou gin3', ['nei ok', 'hxhou invalid', 'gin ok']],
  [" 5'-", []],
])('shows how far "%s" is valid', (code, pieces) => {
  expect(syllablePieces(code, syllables).map(({ text, state }) => `${text} ${state}`)).toEqual(pieces);
});

// 尼 comes once for "neigin", from the phrase, which is looked up first. "constructor" must not
// find the member that every object inherits.
it.each([
  ['nei', ['你|nei|', '尼|nei|']],
  ['Nei5 hou2zoi', ['你好再|Nei5 hou2zoi|', '你好|Nei5 hou2|zoi', '你|Nei5|hou2zoi', '尼|Nei5|hou2zoi']],
  ['neigin', ['尼|neigin|', '你|nei|gin']],
  ['ne ', ['你|ne|', '尼|ne|', '寧|ne|']],
  ['neiho', []],
  ['52', []],
  ['constructor', []],
])('offers for "%s" %j', (code, offers) => {
  expect(lookupCandidates(code, dictionary).map(({ text, code, rest }) => `${text}|${code}|${rest}`)).toEqual(offers);
});

// Latin letters, digits and signs prove nothing.
it.each([
  ['nei5 !', 'phonetic_pick', false],
  ['a你', 'phonetic_pick', true],
  ['你', 'compose', false],
  ['Ж', 'compose', true],
] as const)('tells of "%s" under %s whether a real keyboard wrote it', (text, kind, isReal) => {
  expect(typedWithRealIme(text, [['n', 'ж']], kind)).toBe(isReal);
});
