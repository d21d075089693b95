/*
 * Checks that orderIn backtracks from a wrong first piece, may leave pieces unused, and gives up
 * on twenty equal ones without trying every order.
 */
import { orderIn } from './piece-order';

it.each([
  ['a lot of a', ['a', 'of', 'a lot'], ' ', [2, 1, 0]],
  ['no such', ['a', 'b'], ' ', []],
  ['zxy', ['x', 'y', 'z'], '', [2, 0, 1]],
  ['abc', ['a', 'ab', 'c'], '', [1, 2]],
  ['aa', ['a', 'a', ''], '', [0, 1]],
  ['aa', ['a'], '', []],
  [`${'a'.repeat(20)}!`, Array<string>(20).fill('a'), '', []],
])('finds %s among %j, joined by "%s", as %j', (text, pieces, joint, order) => {
  expect(orderIn(text, pieces, joint)).toEqual(order);
});
