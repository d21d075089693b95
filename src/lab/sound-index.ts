import type { SoundPair } from '@/services/http/account/content.records';

/** The first pair that trains a sound, if possible against the other one, or -1. */
export function indexForSound(pairs: readonly SoundPair[], sound: string, against = sound): number {
  const indexOf = (...sounds: string[]) =>
    pairs.findIndex(({ soundA, soundB }) => sounds.every((one) => one === soundA || one === soundB));
  const both = indexOf(sound, against);
  return both >= 0 ? both : indexOf(sound);
}
