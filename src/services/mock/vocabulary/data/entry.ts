import type { VocabWord } from '../../../http/vocabulary/vocab.records';
import { exampleOf } from './meanings';

export const SAMPLE_DAY = '2026-10-22T09:00:00.000Z';

export const INTERVALS = { again: 600, hard: 86400, good: 345600, easy: 864000 };

/** A word as the gateway's client hands it on. The id begins with its kind: "w_" word, "c_" chunk, "x_" expression. */
export const entry = (id: string, text: string, ipa: string | null, more: Partial<VocabWord> = {}): VocabWord => ({
  id,
  text,
  kind: id.startsWith('c_') ? 'chunk' : 'word',
  ipa,
  concept: id.slice(2),
  meaning: null,
  audioUrl: null,
  imageUrl: null,
  examples: exampleOf(id),
  exampleGloss: [],
  exampleAudioUrls: [],
  exampleWordTimes: [],
  ...more,
});
