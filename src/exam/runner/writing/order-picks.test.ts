/*
 * Checks `picksFromText` on reordering, backtracking, equal and empty pieces, and a long run that
 * ends in failure.
 */
import { picksFromText } from './order-picks';

it.each([
  ['zxy', ['x', 'y', 'z'], [2, 0, 1]],
  ['abc', ['a', 'ab', 'c'], [1, 2]],
  ['aa', ['a', 'a', ''], [0, 1]],
  ['aa', ['a'], []],
  [`${'a'.repeat(20)}!`, Array<string>(20).fill('a'), []],
])('builds %s of %j as %j', (text, tokens, picks) => {
  expect(picksFromText(text, tokens)).toEqual(picks);
});
