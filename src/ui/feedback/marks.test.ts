/*
 * Pins down where errors are marked in a text: by offsets first, then by looking for the words,
 * with a fixed order among several matches and among overlaps.
 */
import { type Mark, splitMarked } from './marks';

/**
 * Writes marks as [words|number], counting from 1, so that one string shows place and number
 * together.
 */
const drawn = (text: string, marks: Mark[]) =>
  splitMarked(text, marks)
    .map((piece) => (piece.mark === null ? piece.text : `[${piece.text}|${piece.mark + 1}]`))
    .join('');

// In the overlap case "a b" and "a" both start at 0 and the earlier in the list wins; "b c" starts
// at 2, before "a b" ends at 3, and is dropped.
it.each<[string, string, Mark[], string]>([
  ['by its offsets, whatever stands there', '  He go.', [{ wrong: 'x', start: 5, end: 7 }], '  He [go|1].'],
  ['by its words when the offsets lie outside', 'He go.', [{ wrong: ' go ', start: 3, end: 9 }], 'He [go|1].'],
  ['by its words when the offsets are empty', 'He go.', [{ wrong: 'go', start: 1, end: 1 }], 'He [go|1].'],
  ['in its own case first', 'Go, go', [{ wrong: 'go' }], 'Go, [go|1]'],
  ['in another case otherwise', 'Go on', [{ wrong: 'go' }], '[Go|1] on'],
  ['with another apostrophe otherwise', 'I don’t goes', [{ wrong: "don't goes" }], 'I [don’t goes|1]'],
  ['as a word of its own first', 'I think i like it', [{ wrong: 'i' }], 'I think [i|1] like it'],
  ['within a word otherwise', 'He goed', [{ wrong: 'ed' }], 'He go[ed|1]'],
  ['with its number, after one that has no place', 'He go', [{ wrong: ' ' }, { wrong: 'go' }], 'He [go|2]'],
  ['once where two overlap', 'a b c', [{ wrong: 'b c' }, { wrong: 'a b' }, { wrong: 'a' }], '[a b|2] c'],
  ['nowhere in an empty text', '', [{ wrong: 'go' }], ''],
])('marks an error %s', (_how, text, marks, expected) => {
  expect(drawn(text, marks)).toBe(expected);
});
