/*
 * Checks how typed text is cleaned and how swapped letters are explained, with small tables of
 * input and expected output.
 */
import { cleanTyped, swapNotes } from './spelling';

it.each([
  ['a  b\tc', false, 'a b c'],
  ['a b @ c', true, 'ab@c'],
  [`a${'𠮷'.repeat(30)}`, false, `a${'𠮷'.repeat(21)}`],
])('cleans %p', (typed, email, clean) => {
  // A length of 2 allows 22 characters, so the third row keeps the "a" and 21 of the 30 others,
  // none cut in half.
  expect(cleanTyped(typed, 2, email)).toBe(clean);
});

const alike = { code: 'confusable', params: { given: 'K', expected: 'C' } };

// In the "dog" row the hint about K does not fit the typed D, and the third swap, G for T, is over
// the limit of two notes.
it.each([
  ['kat', null, ['swap K C']],
  ['kot', alike, ['confusable K C', 'swap O A']],
  ['dog', alike, ['swap D C', 'swap O A']],
  [null, null, []],
])('explains %p for "cat"', (given, hint, notes) => {
  expect(swapNotes({ given, answer: 'Cat', hint }).map((note) => Object.values(note).join(' '))).toEqual(notes);
});
