import { services } from '@/services';
import type { VocabWord } from '@/services/http/vocabulary/vocab.records';

/** The words that can stand beside this one as wrong options; none when they can't be loaded. */
export const loadPool = ({ id }: VocabWord): Promise<VocabWord[]> =>
  services.vocab.word(id).then(
    ({ pool }) => pool,
    () => [],
  );
