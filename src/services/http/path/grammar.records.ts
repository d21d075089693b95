import * as v from 'valibot';
import {
  absentAs,
  count,
  filledText,
  maybeAbsent,
  onlyMember,
  orNull,
  ratio,
  textOrNull,
  wholeNumber,
  wireRecord,
} from '../transport/wire';
import { exercise, microStatus, resultItem } from './path-shared.records';

const pointItem = wireRecord({
  id: filledText,
  title: v.string(),
  stage: v.string(),
  micro_skill: v.string(),
  status: microStatus,
  /** How many errors the learner has made on this point. */
  errors: absentAs(count, 0),
  units: absentAs(v.array(v.string()), []),
});
export type GrammarPointItem = v.InferOutput<typeof pointItem>;

export const pointsResponse = onlyMember('points', v.array(pointItem));

export const pointResponse = wireRecord({
  id: filledText,
  title: v.string(),
  explain: v.string(),
  /** A note in the learner's first language. */
  l1_note: textOrNull,
  /** `mark` is the part of `text` to highlight. */
  examples: v.array(v.object({ text: filledText, mark: filledText })),
  exercises: v.array(exercise),
  /** Patterns to speak after, each with a model sentence. */
  speak: absentAs(v.array(wireRecord({ frame: filledText, say: filledText, audio_url: textOrNull })), []),
  write: orNull(wireRecord({ prompt: filledText, min_words: wholeNumber(1) })),
});
export type GrammarPoint = v.InferOutput<typeof pointResponse>;

export const checkResponse = v.object({ score: ratio, items: v.array(resultItem) });
export type GrammarCheck = v.InferOutput<typeof checkResponse>;

export const speakResponse = v.pipe(
  wireRecord({
    /** What the gateway heard. */
    transcript: v.string(),
    pron: orNull(v.object({ score: v.pipe(v.number(), v.minValue(0), v.maxValue(100)) })),
    /** Whether the sentence follows the frame. */
    structure: v.picklist(['ok', 'near', 'off']),
    fix: textOrNull,
    hint_code: textOrNull,
    decided_by: maybeAbsent(v.picklist(['machine', 'ai'])),
  }),
  v.transform(({ decidedBy, ...heard }) => heard),
);
export type SpokenFrame = v.InferOutput<typeof speakResponse>;
