/*
 * Reads the writing section of an attempt: the tasks, the choices among them, and the score with
 * its feedback. Feedback may arrive as errors or as simpler fixes, and writingTaskScore turns
 * fixes into errors through errorOfFix, so code that shows errors handles one shape. The rewrite
 * is read before that step, because its outcome decides whether the comparison of the two texts is
 * kept.
 */
import * as v from 'valibot';
import { textIfAny } from '../transport/core.records';
import { absentOrNullAs, brokenAs, count, numberOrNull, orNull, textOrNull, wireRecord } from '../transport/wire';
import { figureField } from './exam-figure.records';
import {
  criteria,
  maybeNumber,
  sectionTop,
  textByKey,
  textOrEmpty,
  textsIfAny,
  trueOrAbsent,
} from './exam-section.records';

const writingChoice = wireRecord({
  group: v.string(),
  pick: v.number(),
  of: v.number(),
  options: v.array(v.string()),
  chosen: textOrNull,
});

const writingChart = wireRecord({
  kind: v.string(),
  title: v.string(),
  unit: textOrEmpty,
  categories: v.array(v.string()),
  series: v.array(wireRecord({ name: v.string(), values: v.array(v.number()) })),
});
export type WritingChart = v.InferOutput<typeof writingChart>;

/**
 * An unknown ui or tone and an empty token list come out as undefined, so the task stays usable. A
 * task without a weight gets 1. The transform puts image and imageAlt back together, and only when
 * image is filled.
 */
const writingTask = v.pipe(
  wireRecord({
    id: v.string(),
    kind: v.string(),
    prompt: v.string(),
    min_words: numberOrNull,
    count_unit: brokenAs(v.picklist(['characters', 'words']), undefined),
    min_units: maybeNumber,
    /** "order": the answer is built by putting the tokens in order. */
    ui: brokenAs(v.literal('order'), undefined),
    choice_group: textIfAny,
    tokens: textsIfAny,
    given_words: textsIfAny,
    image: textIfAny,
    image_alt: textOrNull,
    weight: absentOrNullAs(v.number(), 1),
    text: textOrNull,
    figure: figureField,
    chart: orNull(writingChart),
    bullets: textsIfAny,
    tone: brokenAs(v.picklist(['formal', 'semi_formal', 'informal']), undefined),
  }),
  v.transform(({ image, imageAlt, ...task }) => ({ ...task, ...(image && { image, imageAlt }) })),
);
export type WritingTask = v.InferOutput<typeof writingTask>;

/**
 * With start 2 and end 5 the error covers positions 2, 3 and 4. Each offset may be null, and then
 * the error has no known place in the text.
 */
const feedbackError = wireRecord({
  /** Offsets in the graded text; the end is exclusive. */
  start: orNull(count),
  end: orNull(count),
  type: absentOrNullAs(v.string(), 'other'),
  wrong: v.string(),
  fix: v.string(),
  why: v.string(),
  grammar_point: textOrNull,
});
export type FeedbackError = v.InferOutput<typeof feedbackError>;

const fix = wireRecord({ wrong: v.string(), right: v.string(), why: v.string() });

/**
 * A fix has no position, so both offsets are null, and its right becomes the error's fix: wrong
 * "a", right "b" gives wrong "a", fix "b", type "other". The declared return type makes the
 * compiler ask for a value here when feedbackError gains a required field.
 */
const errorOfFix = ({ wrong, right, why }: v.InferOutput<typeof fix>): FeedbackError => ({
  start: null,
  end: null,
  type: 'other',
  wrong,
  fix: right,
  why,
  grammarPoint: null,
});

const bandWithCriteria = wireRecord({ band: numberOrNull, criteria });

/** Null until the learner has rewritten the text, whatever else is sent. */
const writingRewrite = v.pipe(
  wireRecord({
    at: textOrNull,
    text: textOrEmpty,
    band: numberOrNull,
    criteria,
    one_thing: textOrNull,
    errors: absentOrNullAs(v.array(feedbackError), []),
  }),
  v.transform(({ at, ...rewrite }) => (at ? rewrite : null)),
);

/**
 * An empty errors list that was sent is kept, since ?? falls back to the fixes on null alone; the
 * fixes themselves stay in the record too. Without a rewrite, && makes compare null even if one
 * was sent, so a comparison never appears without its second text.
 */
const writingTaskScore = v.pipe(
  wireRecord({
    id: v.string(),
    band: numberOrNull,
    criteria,
    one_thing: textOrNull,
    fixes: absentOrNullAs(v.array(fix), []),
    code: textOrNull,
    /** Sent when the answer was marked against an expected one. */
    machine: absentOrNullAs(
      wireRecord({
        correct: v.boolean(),
        answer: textOrNull,
        explain: orNull(v.union([v.string(), textByKey])),
      }),
      undefined,
    ),
    blank: trueOrAbsent,
    errors: orNull(v.array(feedbackError)),
    sample: orNull(wireRecord({ score: v.number(), text: v.string() })),
    rewrite: orNull(writingRewrite),
    compare: orNull(wireRecord({ first: bandWithCriteria, second: bandWithCriteria, delta: criteria })),
  }),
  v.transform((score) => ({
    ...score,
    errors: score.errors ?? score.fixes.map(errorOfFix),
    compare: score.rewrite && score.compare,
  })),
);
export type WritingTaskScore = v.InferOutput<typeof writingTaskScore>;

/**
 * Spreading false adds nothing, so the section has either a filled choices list or no such key. A
 * check for the key is enough for callers.
 */
export const writingSection = v.pipe(
  wireRecord({
    ...sectionTop,
    skill: v.literal('writing'),
    choices: absentOrNullAs(v.array(writingChoice), []),
    tasks: v.array(writingTask),
    score: orNull(
      wireRecord({
        score: maybeNumber,
        band: numberOrNull,
        lo: numberOrNull,
        hi: numberOrNull,
        tasks: v.array(writingTaskScore),
      }),
    ),
  }),
  v.transform(({ choices, ...section }) => ({ ...section, ...(choices.length > 0 && { choices }) })),
);
export type WritingSection = v.InferOutput<typeof writingSection>;
