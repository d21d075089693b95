/*
 * Checks the marking of a typed sentence against a table: expected text, typed text, mismatched
 * words, those wrong in accents only, and the accuracy.
 */
import { checkDictation, dictationAccuracy } from './marking';

// "see you very soon" shares 3 of its 4 words with the expected text: 1 mismatch over 3 expected
// words. Four wrong words for "Yes" would give 1 - 4, which is held at 0.
it.each([
  ['Where is the café?', 'where is THE  café', 0, 0, 1],
  ['Where is the café?', 'where is the cafe\u0301', 0, 0, 1],
  ["I don't know.", 'i don’t know', 0, 0, 1],
  ["He said 'hello'.", 'he said hello', 0, 0, 1],
  ['A well-known place', 'a well known place', 0, 0, 1],
  ['café', 'cafe', 1, 1, 0],
  ['Le café est fermé', 'le cafe est ouvert', 2, 1, 0.5],
  ['See you soon', 'see you very soon', 1, 0, 1 - 1 / 3],
  ['See you soon', 'see you later then', 2, 0, 1 - 2 / 3],
  ['See you soon', 'soon you see', 2, 0, 1 - 2 / 3],
  ['See you soon', '?!', 3, 0, 0],
  ['Yes', 'no no no no', 4, 0, 0],
  ['我想喝一杯热茶。', '我想喝一杯热水', 1, 0, 6 / 7],
  ['コーヒーをください。', 'コーヒーおください', 1, 0, 8 / 9],
])('marks "%s" typed as "%s"', (expected, typed, mismatched, marksOnly, accuracy) => {
  const result = checkDictation(expected, typed);
  expect(result).toEqual({ correct: mismatched === 0, mismatched, marksOnly });
  expect(dictationAccuracy(expected, result)).toBeCloseTo(accuracy);
});
