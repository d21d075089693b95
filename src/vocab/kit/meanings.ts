/*
 * Finds the texts for concepts, frames, example glosses and tiers, and builds the keys for regions
 * and reasons. A text that came with the data goes before the translation.
 */
import type { TFunction } from 'i18next';
import { textOr } from '@/core/i18n/lookup';
import { getTarget } from '@/core/target';

/**
 * An empty `given` counts as missing, as `||` passes over it.
 */
export const conceptMeaning = (t: TFunction, concept: string, given?: string | null) =>
  given || textOr(t, `vocab.concepts.${concept}`, '');

export const wordMeaning = (t: TFunction, { concept, meaning }: { concept: string; meaning: string | null }) =>
  conceptMeaning(t, concept, meaning);

export const frameMeaning = (t: TFunction, frameId: string) => textOr(t, `vocab.frames.${frameId}`, '');

/** Null where there is no gloss, or it would only repeat the example. */
export function exampleGloss(
  t: TFunction,
  target: string,
  wordId: string,
  position: number,
  example: string,
  given?: string | null,
): string | null {
  const gloss = given || textOr(t, `vocab.exampleGloss.${target}.${wordId}.${position}`, '');
  // Case and outer spaces don't count: the gloss "Tea " for the example "tea" gives null.
  return gloss && gloss.trim().toLowerCase() !== example.trim().toLowerCase() ? gloss : null;
}

export const regionKey = (region: string) => `vocab.regions.${region}`;
/**
 * The default target is read anew at each call, so the key follows a change of language.
 */
export const whyKey = (note: string, target = getTarget()) => `vocab.why.${target}.${note}`;

export const tierName = (t: TFunction, tierId: string) => textOr(t, `vocab.tiers.${tierId}`, tierId);
