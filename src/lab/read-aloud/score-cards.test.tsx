/*
 * Checks the captions under the two scores for combinations of clarity, accent and number of bad
 * words.
 */
import { render, screen } from '@testing-library/react-native';
import { i18n } from '@/core/i18n';
import type { PronunciationResult } from '@/services/http/lab/pronunciation-result.records';
import { ScoreCards } from './score-cards';

// A clarity of 22 gives the same pair with 0 and with 6 bad words: a low score outweighs the
// count.
it.each([
  [92, 88, 0, 'A listener understands the whole sentence', 'Quite close to a native speaker'],
  [92, 22, 0, 'A listener understands the whole sentence', 'Understood, but not yet American-sounding'],
  [22, 88, 0, 'A listener could misunderstand', 'Fix clarity first, accent second'],
  [22, 88, 6, 'A listener could misunderstand', 'Fix clarity first, accent second'],
  [92, 88, 1, 'A listener understands you, except 1 word', 'Fix clarity first, accent second'],
])('of a clarity of %i and an accent of %i with %i bad words says "%s", "%s"', async (clear, accent, bad, ...texts) => {
  // The expected texts are English, so the language must be set before rendering.
  await i18n.changeLanguage('en');
  render(<ScoreCards result={{ understandable: clear, accent, badCount: bad } as PronunciationResult} />);
  // `getByText` throws if the text is missing, so it needs no `expect`.
  for (const text of texts) screen.getByText(text);
});
