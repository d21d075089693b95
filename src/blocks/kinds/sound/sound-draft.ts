/*
 * Turns a stored draft of unknown shape into the picks and scores the block can start from. It
 * walks the block's present words and sentences and looks each up in the draft, so leftovers are
 * never visited. One bad entry is dropped without losing the others.
 */
import * as v from 'valibot';
import { isRecord } from '@/core/is-record';
import { ownMember } from '@/core/own-member';
import type { PathBlockOf } from '@/services/http/path/blocks.records';
import type { AnswersByKey } from '@/services/http/path/blocks-attempt.records';
import type { SayScores } from './say-score';

type SoundDraft = { sorting: AnswersByKey; scores: SayScores };

const sayScore = v.object({
  score: v.number(),
  notes: v.array(v.object({ word: v.string(), sound: v.string(), said: v.nullable(v.string()) })),
  checked: v.boolean(),
});

/** What is usable of a stored draft: a word or a sentence that the block no longer has is left out. */
export function restoreSound({ words, groups, say }: PathBlockOf<'sound'>, stored: unknown): SoundDraft {
  // A missing or malformed draft ends as two empty records.
  const { sorting, scores } = isRecord(stored) ? stored : ({} as Record<string, unknown>);
  const sorted = words.flatMap((word) => {
    // A sound that is no longer among the groups finds no match, and its word counts as unsorted
    // again.
    const group = groups.find(({ ipa }) => isRecord(sorting) && ownMember(sorting, word) === ipa);
    return group ? [[word, group.ipa] as const] : [];
  });
  // The pair carries its index, so a gap does not shift later scores.
  const scored = say.flatMap((_, index) => {
    const read = v.safeParse(sayScore, isRecord(scores) ? scores[index] : null);
    return read.success ? [[index, read.output] as const] : [];
  });
  return { sorting: Object.fromEntries(sorted), scores: Object.fromEntries(scored) };
}
