import { useContent } from '@/shell/content/content-store';

/** The tiers of the language's pack, which may arrive after the plan. */
export function useVocabTiers() {
  const content = useContent();
  return content.status === 'ready' ? content.data.pack?.vocabTiers : undefined;
}
