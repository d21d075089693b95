import * as v from 'valibot';
import { isRecord } from '@/core/is-record';
import { ownMember } from '@/core/own-member';
import type { WordResult } from '../lesson/lesson-store';

export type WordPlace = { kind: 'card' | 'pick'; i: number };

/** `sent` names the words whose reviews the sender has been given. */
export type VocabDraft = WordPlace & { results: Readonly<Record<string, WordResult>>; sent: readonly string[] };

const wordResult = v.object({
  pickTries: v.fallback(v.pipe(v.number(), v.integer(), v.minValue(0)), 0),
  sayLevel: v.fallback(v.nullable(v.picklist(['good', 'near', 'bad'])), null),
  frameOk: v.fallback(v.nullable(v.boolean()), null),
  frameFailed: v.fallback(v.boolean(), false),
});

/** Where a block of these words begins: what is usable of the stored draft, else its first card. */
export function readVocabDraft(stored: unknown, wordIds: readonly string[]): VocabDraft {
  const { i, kind, results, sent } = isRecord(stored) ? stored : ({} as Record<string, unknown>);
  const reported = Array.isArray(sent) ? sent.filter((id) => typeof id === 'string') : [];
  if (typeof i !== 'number' || wordIds[i] === undefined) return { kind: 'card', i: 0, results: {}, sent: reported };

  const entries = wordIds.flatMap((id) => {
    const read = v.safeParse(wordResult, isRecord(results) ? ownMember(results, id) : null);
    return read.success ? [[id, read.output] as const] : [];
  });
  return { kind: kind === 'pick' ? 'pick' : 'card', i, results: Object.fromEntries(entries), sent: reported };
}
