/*
 * Helpers for the spell block that work on plain values: one cleans text as it is typed, one reads
 * a saved draft, and one turns a wrong answer into notes on swapped letters.
 */
import { cutTo } from '@/core/characters';
import { isRecord } from '@/core/is-record';
import { diffSpelling, normSpelling } from '@/core/spelling-diff';
import type { PathBlockOf } from '@/services/http/path/blocks.records';
import type { AnswersByKey } from '@/services/http/path/blocks-attempt.records';
import type { ResultItem } from '@/services/http/path/path-shared.records';

export type SpellItem = PathBlockOf<'spell'>['items'][number];

/**
 * Room beyond the expected length, so that a learner who types too much sees it and is not
 * silently cut to fit.
 */
const SPARE_LETTERS = 20;
const MAX_NOTES = 2;

/**
 * Spaces are reduced before the cut, so runs of them do not use up the limit.
 */
export const cleanTyped = (text: string, length: number, email: boolean) =>
  cutTo(text.replace(/\s+/g, email ? '' : ' '), length + SPARE_LETTERS);

export function restoreTyped(items: readonly SpellItem[], saved: unknown): AnswersByKey {
  // A draft of an unexpected shape counts as empty. Going through the items, and not the saved
  // keys, drops entries without an item.
  const typed = isRecord(saved) && isRecord(saved.typed) ? saved.typed : {};
  return Object.fromEntries(
    items.flatMap((_, index) => {
      const text = typed[index];
      return typeof text === 'string' ? [[index, text]] : [];
    }),
  );
}

/** A letter that was typed in the place of another; "confusable" when the gateway knows that the two sound alike. */
type SwapNote = { kind: 'swap' | 'confusable'; given: string; expected: string };

export function swapNotes({ given, answer, hint }: Pick<ResultItem, 'given' | 'answer' | 'hint'>): SwapNote[] {
  // Without a hint of this kind both letters are undefined, and the swaps below become plain ones.
  const { given: alike, expected: alikeTo } = hint?.code === 'confusable' ? hint.params : {};
  const { swaps } = diffSpelling(normSpelling(given), normSpelling(answer));
  return swaps.slice(0, MAX_NOTES).map(([typed, wanted]) => {
    // The hint must fit both letters of the swap. For "kot" against "cat", a hint of K for C
    // explains the first swap and leaves O for A a plain one.
    const isHinted =
      typeof alike === 'string' &&
      typeof alikeTo === 'string' &&
      normSpelling(alike) === typed &&
      normSpelling(alikeTo) === wanted;
    // Hinted letters are shown as they came, while the compared ones are put in capitals for
    // display.
    return isHinted
      ? { kind: 'confusable', given: alike, expected: alikeTo }
      : { kind: 'swap', given: typed.toLocaleUpperCase(), expected: wanted.toLocaleUpperCase() };
  });
}
