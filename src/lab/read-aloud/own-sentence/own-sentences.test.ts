/*
 * Holds the rules for which sentences may be practised and which are remembered.
 */
import { canPractise, recentSentences, rememberSentence } from './own-sentences';

it('takes sentences that hold words and fit', () => {
  // The emoji takes two code units: 301 units, yet 300 characters, so it fits.
  const sentences = ['Hi!', 'Xin chào', '你好', '?! …', '', 'a'.repeat(300), `${'a'.repeat(299)}😀`, 'a'.repeat(301)];
  expect(sentences.map(canPractise)).toEqual([true, true, true, false, false, true, true, false]);
});

it('remembers five sentences for each language, newest first', () => {
  // The second '3' moves to the front and pushes nobody out.
  for (const sentence of ['1', '2', '3', '4', '5', '6', '3']) rememberSentence('en', sentence);
  rememberSentence('ja', '一');
  expect(recentSentences('en')).toEqual(['3', '6', '5', '4', '2']);
});
