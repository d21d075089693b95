/*
 * Checks how the end of a sentence is judged against the model's, and how stress is written out.
 * The contours below are shared, so the table shows that the verdict depends on the sentence as
 * well as on the two curves.
 */
import { applyRemoteConfig } from '@/core/remote-config';
import { endingSlope, endingText, stressPattern } from './intonation';

const falls = [0.6, 0.5, 0.4, 0.1];
const rises = [0.5, 0.5, 0.8, 0.9];
const level = [0.5, 0.45];

it.each([
  ['Where is it?', falls, rises, 'verdict.learnerRises'],
  ['where is it ?', falls, level, 'differs'],
  ['Could you tell me where it is?', falls, rises, 'differs'],
  ["I'd like a table.", falls, rises, 'differs'],
  ['Is it here?', rises, falls, 'verdict.learnerFalls'],
  ['Is it here?', level, falls, 'differs'],
  ['Whatever you like.', level, [0.5, 0.55], 'verdict.match'],
])('says of "%s", where the model ends like %j and the learner like %j: %s', (sentence, model, learner, text) => {
  expect(endingText(sentence, model, learner)).toBe(text);
});

it('follows the threshold of the gateway', () => {
  applyRemoteConfig({ prosody_slope_threshold: 0.5 });
  // The contours that differ in the table match under the higher threshold.
  expect(endingText('Where?', falls, rises)).toBe('verdict.match');
  applyRemoteConfig(null);
  // Fewer than two points give a slope of 0.
  expect([endingSlope([]), endingSlope([1]), endingSlope([1, 3])]).toEqual([0, 0, 2]);
});

it('writes the stressed syllable in capitals', () => {
  // The index counts from 0, so 1 is “NA”; 7 lies past the end and leaves all in small letters.
  expect([1, 7].map((stressed) => stressPattern(['ba', 'na', 'na'], stressed))).toEqual(['ba-NA-na', 'ba-na-na']);
});
