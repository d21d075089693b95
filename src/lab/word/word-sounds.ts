import { clamp } from '@/core/numbers';
import {
  type PronunciationPhoneme,
  type PronunciationResult,
  type PronunciationWord,
  worstLevel,
} from '@/services/http/lab/pronunciation-result.records';

type Word = Pick<PronunciationWord, 'phonemes'>;

/** The sound of a word to train first; null when there is none to mend. */
export function worstPhoneme({ phonemes }: Word): PronunciationPhoneme | null {
  const weak = (level: 'bad' | 'near') =>
    phonemes.filter((phoneme) => phoneme.level === level).sort((a, b) => a.score - b.score);
  return [...weak('bad'), ...weak('near')][0] ?? null;
}

/** What the word's tips are filed under, one for each mistake. */
export const tipKeys = ({ phonemes }: Word): { key: string; ipa: string }[] =>
  phonemes.flatMap(({ error, symbol, ipa }, place) => {
    if (!error) return [];
    const isFinalLost = error === 'deletion' && place === phonemes.length - 1;
    return [{ key: isFinalLost ? 'finalStop' : symbol, ipa }];
  });

/** A take of a single word, in which the engine may find several: the characters of a Chinese one, say. */
export function asOneWord(text: string, { words, understandable }: PronunciationResult): PronunciationWord {
  const ipa = words.flatMap((word) => word.ipa?.replaceAll('/', '') ?? []).join(' ');
  return {
    text,
    ipa: ipa ? `/${ipa}/` : null,
    score: understandable,
    level: worstLevel(words.map(({ level }) => level)),
    phonemes: words.flatMap(({ phonemes }) => phonemes),
  };
}

const PATTERN = [0.55, 0.9, 0.7, 1, 0.62];

/** A score drawn as the bars of a voice: the clearer, the higher. */
export const clarityBars = (score: number): number[] =>
  PATTERN.map((share) => clamp(clamp(score / 100, 0.35, 1) * share, 0.1, 1));

const WIDEST_ROW = 5;

/** Long words take several rows of about the same length, so that each sound stays readable on a phone. */
export function soundRows<T>(sounds: readonly T[]): T[][] {
  const rows = Math.ceil(sounds.length / WIDEST_ROW);
  const size = Math.ceil(sounds.length / rows);
  return Array.from({ length: rows }, (_row, place) => sounds.slice(place * size, (place + 1) * size));
}
