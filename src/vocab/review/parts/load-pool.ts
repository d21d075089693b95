import { waitBriefly } from '@/core/wait';
import { services } from '@/services';
import type { VocabWord } from '@/services/http/vocabulary/vocab.records';

/** The words that can stand beside this one as wrong options; none when they don't come soon. */
export async function loadPool({ id }: VocabWord): Promise<VocabWord[]> {
  const found = await waitBriefly(services.vocab.word(id).catch(() => null));
  return found?.pool ?? [];
}
