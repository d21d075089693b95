import { countCharacters } from '@/core/characters';
import { readStoredList } from '@/core/read-stored';
import { storage } from '@/core/storage';
import { ServiceError } from '@/services/errors';

/** The longest sentence that the engine grades, in characters as a reader counts them. */
export const OWN_SENTENCE_MAX = 300;
const RECENT_MAX = 5;

export const tidy = (text: string) => text.replace(/\s+/g, ' ').trim();
export const canPractise = (sentence: string) =>
  /[\p{L}\p{N}]/u.test(sentence) && countCharacters(sentence) <= OWN_SENTENCE_MAX;

const keyOf = (target: string) => `ownSentence.recent.${target}`;

/** The sentences of one target language that were graded last, newest first. */
export const recentSentences = (target: string): string[] =>
  readStoredList(keyOf(target), (entry) => typeof entry === 'string').slice(0, RECENT_MAX);

export function rememberSentence(target: string, sentence: string): string[] {
  const others = recentSentences(target).filter((entry) => entry !== sentence);
  const recent = [sentence, ...others].slice(0, RECENT_MAX);
  storage.set(keyOf(target), JSON.stringify(recent));
  return recent;
}

/** What the gateway finds wrong with a sentence that it refuses. */
export const troubleWithText = (failure: unknown): `ownSentence.${'tooLong' | 'empty'}` =>
  failure instanceof ServiceError && failure.params.reason === 'text_too_long'
    ? 'ownSentence.tooLong'
    : 'ownSentence.empty';
