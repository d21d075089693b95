/*
 * Each case sets two answers apart in one respect and says whether isSameAnswer should overlook
 * it.
 */
import { isSameAnswer } from './same-answer';

const typed = { index: 0, final: 'ten', skipped: false, ms: 900 };

// The last two cases cover names with a special meaning: `ms` is overlooked only where it holds a
// number, and `constructor` counts as absent from {}, although every object inherits one.
it.each<[string, unknown, unknown, boolean]>([
  ['the time spent', { items: [typed] }, { items: [{ ...typed, ms: 4000 }] }, true],
  ['the order of the members', { 1: 'A', two: 'B' }, { two: 'B', 1: 'A' }, true],
  ['a member without a value', { text: 'a' }, { text: 'a', rewriteOf: undefined }, true],
  ['a text', { items: [typed] }, { items: [{ ...typed, final: 'tin' }] }, false],
  ['a question more', { answers: { 1: 'A' } }, { answers: { 1: 'A', 2: 'B' } }, false],
  ['a word more at the end', { said: ['a'] }, { said: ['a', 'b'] }, false],
  ['the order of a list', ['a', 'b'], ['b', 'a'], false],
  ['nothing in place of a list', { said: [] }, { said: null }, false],
  ['a word that is named like the time', { sort: { ms: 'a' } }, { sort: { ms: 'b' } }, false],
  ['a word that every object knows', { sort: { constructor: 'a' } }, { sort: {} }, false],
])('with only %s between them: %#', (_what, one, other, same) => {
  // Asked both ways round, since the extra member may stand on either side.
  expect([isSameAnswer(one, other), isSameAnswer(other, one)]).toEqual([same, same]);
});
