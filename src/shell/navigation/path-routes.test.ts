/*
 * Compares built addresses with their exact text, for ids that hold spaces, slashes, marks and
 * letters beyond ASCII.
 */
import { PATH_ROUTES } from './path-routes';

// An encoded slash keeps '../1' a single part, so it can't climb to another address.
it.each([
  [PATH_ROUTES.unit('a b/c'), '/path/unit/a%20b%2Fc'],
  [PATH_ROUTES.block('số', 'x?y'), '/path/block/s%E1%BB%91/x%3Fy'],
  [PATH_ROUTES.checkResult('../1'), '/path/check/..%2F1/result'],
  [PATH_ROUTES.check('topic', 'a&b'), '/path/check?kind=topic&ref=a%26b'],
  [PATH_ROUTES.check('periodic', ''), '/path/check?kind=periodic'],
  [PATH_ROUTES.practice('R.a#b'), '/path/practice?skill=R.a%23b'],
  [PATH_ROUTES.practice(''), '/path/practice'],
])('keeps an id within its part of the address, and leaves out an empty one: %s', (address, wanted) => {
  expect(address).toBe(wanted);
});
