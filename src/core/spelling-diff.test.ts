import { diffSpelling, expectedLetters, normSpelling, wrongPositions } from './spelling-diff';

// The alignment runs from the end, so "catt" matches its last t first and the other t marks place
// 2. The s of "cats" has no letter after it and marks the last place.
it.each([
  ['cat', [], ''],
  [' CAT ', [], ''],
  ['kat', [0], 'kc'],
  ['ct', [1], ''],
  ['ca', [2], ''],
  ['at', [0], ''],
  ['caat', [1], ''],
  ['cats', [2], ''],
  ['catt', [2], ''],
  ['ccat', [0], ''],
  ['tac', [0, 2], 'tc ct'],
  ['act', [0, 1], 'ac ca'],
  ['dog', [0, 1, 2], 'dc oa gt'],
  ['c  a t', [1, 2], ''],
  ['  ', [0, 1, 2], ''],
  [null, [0, 1, 2], ''],
])('marks %p for "cat" at %j', (typed, wrong, swaps) => {
  expect(wrongPositions(typed, 'cat')).toEqual(wrong);
  const pairs = diffSpelling(normSpelling(typed), 'cat').swaps;
  expect(pairs.map((pair) => pair.join('')).join(' ')).toBe(swaps);
});

// "𠮷" takes two UTF-16 units, so counting units would put the wrong letter at 3 instead of 2.
it.each([
  ['cat', '', []],
  ['𠮷田a', '𠮷田b', [2]],
  ['Nguye\u0302\u0303n', 'Nguyễn', []],
])('counts code points in %s for %s', (typed, expected, wrong) => {
  expect(wrongPositions(typed, expected)).toEqual(wrong);
});

it('spells the words of a name in one row', () => {
  expect(expectedLetters('Ann Le\u0302')).toEqual(['A', 'N', 'N', 'L', 'Ê']);
});
