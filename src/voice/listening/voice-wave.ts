import { clamp } from '@/core/numbers';

/** How many levels a voice input holds. */
const WAVE_BARS = 18;

/** The newest levels with one more, oldest first. */
export const withLevel = (levels: readonly number[], level: number) => [...levels, level].slice(-WAVE_BARS);

/** The heights of a wave's bars, the newest last; silence fills up what hasn't been heard yet. */
export function waveHeights(levels: readonly number[], count = WAVE_BARS, min = 8, max = 56): number[] {
  const newest = levels.slice(-count);
  const values = [...Array<number>(count - newest.length).fill(0), ...newest];
  return values.map((value) => Math.round(min + clamp(value, 0, 1) * (max - min)));
}
