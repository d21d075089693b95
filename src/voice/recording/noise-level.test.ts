/*
 * Checks the borders: the limit itself is still 'mid', and 0.36 lies just under two thirds of
 * 0.55, about 0.367.
 */
import { noiseLevel } from './noise-level';

it.each([
  [0.56, 'high'],
  [0.55, 'mid'],
  [0.4, 'mid'],
  [0.36, 'low'],
])('calls a noise of %s under a limit of 0.55 %s', (noise, key) => {
  expect(noiseLevel({ noise, noiseThreshold: 0.55 }).key).toBe(key);
});
