import * as v from 'valibot';
import { isRecord } from '@/core/is-record';
import { ownMember } from '@/core/own-member';
import type { VocabWord } from '@/services/http/vocabulary/vocab.records';

export type WordPlace = { kind: 'card' | 'pick'; i: number };

const count = v.fallback(v.pipe(v.number(), v.integer(), v.minValue(0)), 0);
const wordResult = v.object({
  pickTries: count,
  sayLevel: v.fallback(v.nullable(v.picklist(['good', 'near', 'bad'])), null),
  frameOk: v.fallback(v.nullable(v.boolean()), null),
  frameFailed: v.fallback(v.boolean(), false),
});

const otherFields = v.object({
  /** Words that an earlier try has had reviewed. Those with a result have been reviewed as well. */
  sent: v.fallback(v.array(v.string()), []),
  /** Wrong taps on the options of the current word. Only a check keeps them, since the first answer counts there. */
  missed: count,
  /** The word chosen for each phrase. */
  chosen: v.fallback(v.record(v.string(), v.string()), {}),
});

/** Where a block of these words begins: what is usable of the stored draft, else its first card. */
export function readVocabDraft(stored: unknown, words: readonly Pick<VocabWord, 'id'>[]) {
  const draft = isRecord(stored) ? stored : ({} as Record<string, unknown>);
  const { i, kind, results } = draft;
  const entries = words.flatMap(({ id }) => {
    const read = v.safeParse(wordResult, isRecord(results) ? ownMember(results, id) : null);
    return read.success ? [[id, read.output] as const] : [];
  });
  const isPlace = typeof i === 'number' && words[i] !== undefined;
  const place: WordPlace = isPlace ? { kind: kind === 'pick' ? 'pick' : 'card', i } : { kind: 'card', i: 0 };
  return { ...place, results: Object.fromEntries(entries), ...v.parse(otherFields, draft) };
}

export type VocabDraft = ReturnType<typeof readVocabDraft>;
