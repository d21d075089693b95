/*
 * Sums up a sound map across vowels and consonants: how many sounds stand at each level, and which
 * are bad, listed in map order with the vowels first.
 */
import type { PronunciationLevel } from '@/services/constants';
import type { SoundMap } from '@/services/http/lab/sound-map.records';

export function countLevels({ vowels, consonants }: SoundMap): Record<PronunciationLevel | 'total', number> {
  const counts = { good: 0, near: 0, bad: 0, none: 0, total: 0 };
  for (const { level } of [...vowels, ...consonants]) {
    counts[level] += 1;
    counts.total += 1;
  }
  return counts;
}

export const problemSounds = ({ vowels, consonants }: SoundMap): string[] =>
  [...vowels, ...consonants].flatMap(({ ipa, level }) => (level === 'bad' ? ipa : []));
