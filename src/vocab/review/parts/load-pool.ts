import { services } from '@/services';
import type { VocabWord } from '@/services/http/vocabulary/vocab.records';

/** The words that can stand beside this one as wrong options. */
export const loadPool = ({ id }: VocabWord) => services.vocab.word(id).then(({ pool }) => pool);
