/*
 * Pins which problem wins when several flags come together, and that empty or absent flags read as
 * unclear.
 */
import { problemFromFlags } from './grade-take';

it.each([
  [['low_snr', 'clipping'], 'tooLoud'],
  [['too_quiet', 'off_script'], 'tooQuiet'],
  [['not_english'], 'offScript'],
  [['low_snr'], 'tooNoisy'],
  [[], 'unclear'],
  [undefined, 'unclear'],
])('reads the flags %j as %s', (flags, problem) => {
  expect(problemFromFlags(flags)).toBe(problem);
});
