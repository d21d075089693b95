/*
 * Covers trimming, letter case, stress digits and symbols without an entry.
 */
import { arpabetToIpa } from './arpabet';

it.each([
  [' ah1 ', 'ʌ'],
  ['ER0', 'ɜr'],
  ['AH3', 'ah3'],
  ['XX2', 'xx'],
])('writes %s in IPA as %s', (symbol, ipa) => {
  expect(arpabetToIpa(symbol)).toBe(ipa);
});
