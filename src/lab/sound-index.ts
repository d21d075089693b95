import type { SoundPair } from '@/services/http/account/content.records';

/** The first pair that trains a sound, or -1. */
export const indexForSound = (pairs: readonly SoundPair[], sound: string): number =>
  pairs.findIndex(({ soundA, soundB }) => soundA === sound || soundB === sound);
