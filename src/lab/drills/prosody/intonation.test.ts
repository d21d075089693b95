import { applyRemoteConfig } from '@/core/remote-config';
import { compareEnding, endingSlope, stressPattern } from './intonation';

const falls = [0.6, 0.5, 0.4, 0.1];
const rises = [0.5, 0.5, 0.8, 0.9];

it.each([
  [falls, rises, 'learnerRises'],
  [rises, falls, 'learnerFalls'],
  [falls, [0.5], 'learnerRises'],
  [[0.5, 0.45], [0.5, 0.55], 'match'],
])('compares how %j and %j end: %s', (model, learner, verdict) => {
  expect(compareEnding(model, learner)).toBe(verdict);
});

it('follows the threshold of the gateway', () => {
  applyRemoteConfig({ prosody_slope_threshold: 0.5 });
  expect(compareEnding(falls, rises)).toBe('match');
  applyRemoteConfig(null);
  expect([endingSlope([]), endingSlope([1]), endingSlope([1, 3])]).toEqual([0, 0, 2]);
});

it('writes the stressed syllable in capitals', () => {
  expect([1, 7].map((stressed) => stressPattern(['ba', 'na', 'na'], stressed))).toEqual(['ba-NA-na', 'ba-na-na']);
});
