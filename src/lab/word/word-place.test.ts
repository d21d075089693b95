/*
 * Checks that a word is found in a graded sentence by its place first and by its text otherwise.
 */
import { appConfig } from '@/core/app-config';
import { toPronunciationResult } from '@/services/http/lab/pronunciation-result.records';
import { pronounceMixed } from '@/services/mock/lab/pronounce-mixed';
import { findWord, placeOf } from './word-place';

it('finds a word by its place, by its text, and without a take only in sample data', () => {
  const { words } = toPronunciationResult(pronounceMixed);
  const [third] = words.filter(({ text }) => text === 'third');
  if (!third) throw new Error('no such word');
  // A copy with the same text, which only its place can tell from the first.
  const again = { ...third, ipa: 'again' };
  const twice = [...words, again];
  expect(findWord(placeOf(again, twice), twice)).toBe(again);
  expect(findWord({ word: 'THIRD', at: 0 }, twice)).toBe(third);
  expect(findWord({ word: 'gate', at: null })?.text).toBe('gate');
  // Every plain object inherits this name, so a careless lookup would find something.
  expect(findWord({ word: 'constructor', at: null }, words)).toBeNull();
  appConfig.dataSource = 'http';
  expect(findWord({ word: 'gate', at: null })).toBeNull();
});
