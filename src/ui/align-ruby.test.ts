/*
 * Checks which texts and readings can be paired, and that a mismatch in number gives null instead
 * of a partial result.
 */
import { alignRuby } from './align-ruby';

/**
 * Writes each cell as `char=note`, or as the bare character when it has no note.
 */
const pairs = (text: string, reading: string) =>
  alignRuby(text, reading)?.map(({ char, note }) => (note === null ? char : `${char}=${note}`)) ?? null;

// '𠮷' takes two UTF-16 units, so its case breaks if the text is split by unit. 'neihou' has
// neither a digit nor a separator and counts as one syllable for two characters.
it.each([
  ['你好！', 'nei5 hou2', ['你=nei5', '好=hou2', '！']],
  ['你好', 'nei5hou2', ['你=nei5', '好=hou2']],
  ['你好', 'nei-hou', ['你=nei', '好=hou']],
  ['你好', 'neihou', null],
  ['𠮷A', 'gat1', ['𠮷=gat1', 'A']],
  ['Good morning', 'ɡʊd ˈmɔːnɪŋ', null],
  ['你', '5 !', null],
])('pairs %s with "%s"', (text, reading, expected) => {
  expect(pairs(text, reading)).toEqual(expected);
});
