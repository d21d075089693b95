/*
 * Checks the parts by the text they cut out, so a wrong offset shows up as a wrong string.
 */
import { partAt, spokenParts } from './spoken-parts';

it.each([
  ['She said: “Hello, world!”', ['She', 'said:', '“Hello,', 'world!”']],
  ['Wait — (really?) yes', ['Wait', '(really?)', 'yes']],
  ['我哋去飲茶， 好唔好？', ['我', '哋', '去', '飲', '茶，', '好', '唔', '好？']],
  ['rock/pop', ['rock/', 'pop']],
  ['  hi  ', ['hi']],
  ['…', []],
])('lights up %s word by word', (text, parts) => {
  expect(spokenParts(text).map(({ start, end }) => text.slice(start, end))).toEqual(parts);
});

// The parts run from 0 to 3 and from 4 to 8, ends excluded: the space at 3 and the end of the text
// at 8 belong to none.
it.each([
  [0, 'One'],
  [2, 'One'],
  [3, undefined],
  [4, 'two.'],
  [8, undefined],
  [null, undefined],
])('finds the part at %s', (position, expected) => {
  const text = 'One two.';
  const part = partAt(text, position);
  expect(part && text.slice(part.start, part.end)).toBe(expected);
});
