import { clamp } from '@/core/numbers';

/** `frac` is how far into that shot, from 0 to 1. */
export type ShotPos = { shot: number; frac: number };

/** The place at a fraction of the scrub bar, on which every shot is equally long. */
export function posOf(fraction: number, count: number): ShotPos {
  const place = clamp(fraction, 0, 1) * count;
  const shot = Math.min(count - 1, Math.floor(place));
  return { shot, frac: Math.min(1, place - shot) };
}
