/*
 * Checks which tier the lessons start at for a track, a word estimate and a tier list.
 */
import { startTier } from './start-tier';

const TIERS = [250, 720, 2500].map((words, place) => ({ id: `T${place}`, words, cefr: 'A1' }));

// A tier needs fewer words than its limit: 720 passes over T1 to T2, and 6000 falls back to the
// last.
it.each([
  ['foundation', 3000, 0, 'V0'],
  ['core', null, 0, 'V1'],
  ['core', 0, 3, 'T0'],
  ['foundation', 720, 3, 'T2'],
  ['core', 6000, 3, 'T2'],
  ['foundation', null, 3, 'T0'],
  ['core', null, 3, 'T1'],
  ['core', null, 1, 'T0'],
] as const)('starts the track %s with %s words and %i tiers at %s', (track, words, tiers, id) => {
  expect(startTier(track, words, TIERS.slice(0, tiers))).toBe(id);
});
