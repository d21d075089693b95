import type { LabSentence } from '../../http/account/content.records';
import type { RawPronunciation } from '../../http/lab/pronunciation.records';
import { pronounceMixed } from './pronounce-mixed';

/** From 62 to 95, and always the same for the same word. */
function wordScore(word: string): number {
  let hash = 0;
  for (const character of word.toLowerCase()) hash = (hash * 31 + character.charCodeAt(0)) % 997;
  return 62 + (hash % 34);
}

/** Grades any text word by word, without sounds, as if somebody had read it fairly well. */
export function pronounceGeneric(text: string): RawPronunciation {
  const words = text
    .replace(/[.,?!]/g, '')
    .split(/\s+/)
    .filter(Boolean)
    .map((word) => ({ word, accuracy: wordScore(word) }));
  const total = words.reduce((sum, word) => sum + word.accuracy, 0);
  const accuracy = Math.round(total / Math.max(1, words.length));
  return {
    engine_version: 'mock-0.0.1',
    sentence: {
      accuracy,
      fluency: Math.min(100, accuracy + 4),
      ga_accent: Math.max(0, accuracy - 18),
      confidence: 0.85,
    },
    words,
  };
}

export const pronounceFor = ({ id, text }: LabSentence): RawPronunciation =>
  id === 'l2' ? pronounceMixed : pronounceGeneric(text);
