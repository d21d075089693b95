import { splitWords } from '@/core/words';
import type { PathBlockOf } from '@/services/http/path/blocks.records';

/** A block without a scenario of its own is one itself, to the gateway. */
export const speakScenarioOf = ({ scenarioId, unit, id }: PathBlockOf<'speak'>) => scenarioId ?? `block:${unit}:${id}`;

/** The words between single spaces, so that only whole ones are found. "Twenty-first" holds "first". */
function spaced(text: string): string {
  const plain = text.normalize('NFC').toLowerCase().replace(/’/g, "'").replace(/[-‑]/g, ' ');
  const words = splitWords(plain).map((word) => word.text);
  return ` ${words.join(' ')} `;
}

/** Those of the target words that the texts hold. */
export function usedWords(targetWords: readonly string[], texts: readonly string[]): string[] {
  const said = spaced(texts.join(' '));
  return targetWords.filter((word) => spaced(word).trim() !== '' && said.includes(spaced(word)));
}
