import * as v from 'valibot';
import { handwriteChar, handwriteTolerance, typingPart } from '../path/blocks.records';
import { microDomain } from '../path/path-shared.records';
import {
  absentAs,
  amount,
  count,
  filledText,
  orNothing,
  orNull,
  textOrNull,
  wholeNumber,
  wireRecord,
} from '../transport/wire';

const counts = v.object({ words: count, grammar: count, sounds: count, chars: absentAs(count, 0) });

const grammarFix = wireRecord({
  point: textOrNull,
  point_title: textOrNull,
  /** "marks" when only accent marks are wrong. */
  category: orNull(v.literal('marks')),
  wrong: v.string(),
  right: v.string(),
  why: textOrNull,
  /** How often the learner made this error. */
  count: absentAs(wholeNumber(1), 1),
});

const queueCard = wireRecord({
  id: filledText,
  kind: v.picklist(['grammar', 'sound', 'char_write', 'char_type']),
  due_at: textOrNull,
  grammar: orNull(grammarFix),
  sound: orNull(wireRecord({ phoneme: filledText, word: filledText, audio_url: textOrNull })),
  write: orNull(v.object({ tolerance: handwriteTolerance, char: handwriteChar })),
  type: orNull(typingPart),
  answer: textOrNull,
});
export type QueueCard = v.InferOutput<typeof queueCard>;

export const reviewQueueResponse = v.object({
  counts,
  minutes: absentAs(amount, 0),
  cards: absentAs(v.array(queueCard), []),
  /** Grammar points that went wrong again and again. */
  relearn: absentAs(
    v.array(v.object({ point: filledText, title: v.string(), count: wholeNumber(1), example: textOrNull })),
    [],
  ),
  weak: absentAs(
    v.array(
      wireRecord({
        micro_skill: filledText,
        title: v.string(),
        domain: microDomain,
        /** What would help, and the micro-skill, library text or unit to open for it. */
        action: v.object({ kind: v.picklist(['practice', 'library', 'unit']), ref: filledText }),
      }),
    ),
    [],
  ),
});
export type ReviewQueue = v.InferOutput<typeof reviewQueueResponse>;
export type RelearnPoint = ReviewQueue['relearn'][number];
export type WeakMicroSkill = ReviewQueue['weak'][number];

export const reviewAnswersResponse = orNothing(v.object({ reviewed: count, counts }));
export type ReviewAnswers = v.InferOutput<typeof reviewAnswersResponse>;
