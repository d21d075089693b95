/*
 * Checks where the right meaning is placed, which others are dropped, and when there are too few
 * left.
 */
import { quickOptions } from './quick-options';

// In the second row 4 % 3 puts 'cat' at place 1, and 'A cat' is dropped because it contains 'cat'.
it.each([
  [['to run fast', 'to walk', 'quick', 'run quickly'], 0, { choices: ['to run fast', 'quick', 'to walk'], right: 0 }],
  [['A cat', 'dog', 'dog', 'hen', 'cat'], 4, { choices: ['dog', 'cat', 'hen'], right: 1 }],
  [['cat', 'dog', ''], 0, null],
  [['', 'dog', 'hen'], 0, null],
])('offers for %j at %i', (meanings, index, options) => {
  expect(quickOptions(meanings, index)).toEqual(options);
});
