/*
 * Builds test data for word lessons. Words go through the real schema, so tests get its parsed
 * form, and fields that don't fit throw at once.
 */
import * as v from 'valibot';
import type { PronunciationResult } from '@/services/http/lab/pronunciation-result.records';
import { vocabWord } from '@/services/http/vocabulary/vocab.records';
import type { SayLevel } from '../kit/overall-level';

/** A word as the gateway sends it; its meaning is its id in capitals. */
export const wordOf = (id: string, fields: object = {}) =>
  v.parse(vocabWord, { id, text: id, ipa: null, concept: id, meaning: id.toUpperCase(), audio_url: null, ...fields });

/**
 * The sentence is the text with its gap filled: 'I need ___.' with 'it' gives 'I need it.'
 */
export const FRAME = { frame: { id: 'i_need', text: 'I need ___.', fill: 'it', sentence: 'I need it.' } };

export function spoken(level: SayLevel, more: { match?: boolean; heard?: string } = {}) {
  // The score is 80 at every level, even 'bad', so a test should tell takes apart by level.
  const words = [{ text: 'said', ipa: null, score: 80, level, phonemes: [] }];
  const scores = { engineVersion: '1', unavailable: [], understandable: 80, accent: null, fluency: null };
  const result: PronunciationResult = { ...scores, words, badCount: level === 'bad' ? 1 : 0, fixFirst: null };
  return { text: 'I need it.', result, ...more };
}
