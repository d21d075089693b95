import { appConfig } from '@/core/app-config';
import { type PronunciationWord, toPronunciationResult } from '@/services/http/lab/pronunciation-result.records';
import type { ReadingPlace } from '../use-lab-road';

/** A graded word as an address names it: its text in lower case and, since a sentence can hold it twice, its place. */
export type WordPlace = { word: string; at: number | null };

export const placeOf = (word: PronunciationWord, words: readonly PronunciationWord[]): WordPlace => {
  const at = words.indexOf(word);
  return { word: word.text.toLowerCase(), at: at < 0 ? null : at };
};

const toParams = ({ word, at }: WordPlace) => ({ word, ...(at !== null && { at: String(at) }) });
export const wordHref = (place: WordPlace, from: ReadingPlace) => ({
  pathname: '/lab/word/[word]' as const,
  params: { ...toParams(place), from },
});
export const reportHref = (place: WordPlace) => ({ pathname: '/lab/report' as const, params: toParams(place) });

/** Reads the parameters of an address; null when it names no word. */
export function readWordPlace({ word, at }: Readonly<Record<string, unknown>>): WordPlace | null {
  if (typeof word !== 'string' || word === '') return null;
  return { word, at: typeof at === 'string' && /^\d{1,4}$/.test(at) ? Number(at) : null };
}

let convertedSample: readonly PronunciationWord[] | undefined;

function sampleWords(): readonly PronunciationWord[] {
  const sample: typeof import('@/services/mock/lab/pronounce-mixed') = require('@/services/mock/lab/pronounce-mixed');
  convertedSample ??= toPronunciationResult(sample.pronounceMixed).words;
  return convertedSample;
}

/** Only sample data has something to show for a word that nobody has said. */
function wordsWithoutTake(): readonly PronunciationWord[] {
  // The first comparison is for the bundler, which then leaves the sample out of builds for the gateway.
  return process.env.EXPO_PUBLIC_DATA_SOURCE === 'http' || appConfig.dataSource === 'http' ? [] : sampleWords();
}

export function findWord({ word, at }: WordPlace, words: readonly PronunciationWord[] = []): PronunciationWord | null {
  const wanted = word.toLowerCase();
  const isWanted = ({ text }: PronunciationWord) => text.toLowerCase() === wanted;
  const there = at === null ? undefined : words[at];
  if (there && isWanted(there)) return there;
  return words.find(isWanted) ?? wordsWithoutTake().find(isWanted) ?? null;
}
