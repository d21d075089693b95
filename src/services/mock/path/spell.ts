/*
 * Answers a spelling attempt without using the recording: it returns the expected letters, by
 * default with one swapped for a confusable neighbour, so that a mismatch can be shown.
 */
import { expectedLetters } from '@/core/spelling-diff';
import type { SpellService } from '../../http/path/spell';
import { delay, type Latency } from '../delay';
import { pathSample } from './sample';

/** The letters with the first one that is easily confused taken for its neighbour. */
function misheard(letters: string[]): string[] {
  const groups = Object.values(pathSample().block_keys).flatMap(({ confusables = [] }) => confusables);
  for (const [at, letter] of letters.entries()) {
    const group = groups.find((confused) => confused.includes(letter));
    // The modulo wraps round, so the last letter of a group is taken for the first.
    const neighbour = group?.[(group.indexOf(letter) + 1) % group.length];
    if (neighbour) return letters.map((heard, index) => (index === at ? neighbour : heard));
  }
  // Without a confusable letter nothing is swapped, and every letter matches.
  return letters;
}

export const createMockSpell = ({
  latencyMs = 400,
  exact = false,
}: Latency & { exact?: boolean } = {}): SpellService => ({
  async hear(_uri, expected) {
    await delay(latencyMs);
    // With nothing expected there is nothing to compare, hence null and not an empty list.
    if (!expected) return { letters: ['A', 'B', 'C'], matched: null };
    const meant = expectedLetters(expected);
    const letters = exact ? meant : misheard(meant);
    return { letters, matched: letters.map((letter, index) => letter === meant[index]) };
  },
});
