/*
 * Leaves the shrinking to the system, down to `smallest` as a share of the font size.
 */
import type { FittedSize, LineToFit } from './fitted-size.types';

export const useFittedSize = ({ smallest }: LineToFit): FittedSize => ({
  adjustsFontSizeToFit: true,
  minimumFontScale: smallest,
});
