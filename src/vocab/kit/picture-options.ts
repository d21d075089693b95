import type { TFunction } from 'i18next';
import type { VocabWord } from '@/services/http/vocabulary/vocab.records';
import { wordMeaning } from './meanings';

/** Words as the options of a `PictureChoice`. */
export const pictureOptions = (t: TFunction, words: readonly VocabWord[]) =>
  words.map((word) => ({ concept: word.concept, uri: word.imageUrl, label: wordMeaning(t, word) }));
