import { useTranslation } from 'react-i18next';
import { textOr } from '@/core/i18n/lookup';
import type { VocabTier } from '@/core/target';
import { useContent } from '@/shell/content/content-store';

export type Track = 'foundation' | 'core';

/** The tier at which the vocabulary lessons begin. */
export function startTier(track: Track, vocabEst: number | null, tiers: readonly VocabTier[] = []): string {
  const last = tiers.at(-1);
  if (last === undefined) return track === 'core' ? 'V1' : 'V0';
  const tier = vocabEst === null ? tiers[track === 'core' ? 1 : 0] : tiers.find(({ words }) => vocabEst < words);
  return (tier ?? last).id;
}

export function useStartTierName(track: Track, vocabEst: number | null): string {
  const { t } = useTranslation();
  // After a restart in the middle of onboarding nothing else has asked for the pack yet.
  const content = useContent();
  const id = startTier(track, vocabEst, content.status === 'ready' ? content.data.pack?.vocabTiers : undefined);
  return textOr(t, `placementV2.tier.${id}`, id);
}
