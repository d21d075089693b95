import type { BlockResult } from '@/services/http/path/blocks.records';
import type { TypingRecord } from './modes';

/** The verdicts on items; their key is the item's place in the block. */
export const rowsOf = (result: BlockResult) => result.items.filter(({ key }) => /^\d+$/.test(key));

/** The places of this block's items that were wrong, the first one first. */
export function wrongPlaces({ items }: TypingRecord, result: BlockResult): number[] {
  const wrong = rowsOf(result).filter(({ correct }) => !correct);
  return items.map((_item, place) => place).filter((place) => wrong.some(({ key }) => Number(key) === place));
}

/** Whether each wrong character was offered for the same syllable as the right one. */
export function isHomophoneMixUp(given: string, answer: string, candidates: TypingRecord['candidates']): boolean {
  const [picked, wanted] = [[...given], [...answer]];
  if (given === answer || picked.length !== wanted.length) return false;
  const lists = Object.values(candidates);
  return picked.every((char, place) => {
    const right = wanted[place] ?? '';
    return char === right || lists.some((list) => list.includes(char) && list.includes(right));
  });
}
