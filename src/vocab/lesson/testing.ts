import * as v from 'valibot';
import { KEYS, storage } from '@/core/storage';
import { services } from '@/services';
import type { PronunciationResult } from '@/services/http/lab/pronunciation-result.records';
import { vocabWord } from '@/services/http/vocabulary/vocab.records';
import type { WordReview } from '@/services/http/vocabulary/vocab.types';
import { endLocalSession } from '@/shell/session-end';
import type { SayLevel } from '../kit/overall-level';

/** A word as the gateway sends it; its meaning is its id in capitals. */
export const wordOf = (id: string, fields: object = {}) =>
  v.parse(vocabWord, { id, text: id, ipa: null, concept: id, meaning: id.toUpperCase(), audio_url: null, ...fields });

export const FRAME = { frame: { id: 'i_need', text: 'I need ___.', fill: 'it', sentence: 'I need it.' } };

export function spoken(level: SayLevel, more: { match?: boolean; heard?: string } = {}) {
  const words = [{ text: 'said', ipa: null, score: 80, level, phonemes: [] }];
  const scores = { engineVersion: '1', unavailable: [], understandable: 80, accent: null, fluency: null };
  const result: PronunciationResult = { ...scores, words, badCount: level === 'bad' ? 1 : 0, fixFirst: null };
  return { text: 'I need it.', result, ...more };
}

/** A new learner, and a gateway that lists the reviews it took as "word rating mode". */
export function newLearner() {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  endLocalSession('left');
  storage.set(KEYS.account, 'ann');
  storage.set(KEYS.guideVoice, false);
  const taken: string[] = [];
  const take = async (reviews: readonly WordReview[]) => {
    taken.push(...reviews.map(({ wordId, rating, mode }) => `${wordId} ${rating} ${mode}`));
    return { updated: reviews.length, dueToday: 0 };
  };
  return { taken, take, post: jest.spyOn(services.vocab, 'submitReviews').mockReset().mockImplementation(take) };
}
