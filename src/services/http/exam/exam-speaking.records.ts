/*
 * Reads the speaking section of an attempt, and the reply to a single spoken answer. Questions sit
 * inside parts, and a transform on each level finishes what the field schemas can't decide alone:
 * whether picture fields belong there, and how many turns a part has. The section and the reply
 * share retakeSide, and pronunciationSummary serves both the score and the retake sides, so a
 * change to either reaches several records.
 */
import * as v from 'valibot';
import { textIfAny } from '../transport/core.records';
import { absentOrNullAs, brokenAs, maybeAbsent, numberOrNull, orNull, textOrNull, wireRecord } from '../transport/wire';
import { noUnlessTrue } from './exam.records';
import { criteria, maybeNumber, numberOrZero, sectionTop, textOrEmpty, trueOrAbsent } from './exam-section.records';

/**
 * Both picture fields are taken out and put back only when image is filled, since spreading
 * undefined adds nothing. Alt text without a picture is dropped; a picture without alt text keeps
 * imageAlt as null.
 */
const speakingQuestion = v.pipe(
  wireRecord({
    id: v.string(),
    text: textOrEmpty,
    kind: textIfAny,
    /** How the question is put, when not as a text. */
    prompt: brokenAs(v.picklist(['audio', 'image']), undefined),
    image: textIfAny,
    image_alt: textOrNull,
    bullets: absentOrNullAs(v.array(v.string()), []),
    /** Seconds to prepare and to talk; 0 means none, and no limit. */
    prep_s: numberOrZero,
    talk_s: numberOrZero,
    replays_left: maybeNumber,
    transcript: textOrNull,
    seconds: numberOrZero,
    /** A follow-up question made from the learner's answers. */
    generated: noUnlessTrue,
  }),
  v.transform(({ image, imageAlt, ...asked }) => ({ ...asked, ...(image && { image, imageAlt }) })),
);
export type SpeakingQuestion = v.InferOutput<typeof speakingQuestion>;

/**
 * Without max_turns the limit is the number of questions, so two questions give 2. A missing or
 * null mode means "fixed", but an unknown one fails the parse.
 */
const speakingPart = v.pipe(
  wireRecord({
    id: v.string(),
    kind: textIfAny,
    /** "follow_up": more questions may come after each answer. */
    mode: absentOrNullAs(v.picklist(['fixed', 'follow_up']), 'fixed'),
    max_turns: maybeNumber,
    choice: absentOrNullAs(wireRecord({ pick: v.number(), of: v.number(), chosen: textOrNull }), undefined),
    locked: trueOrAbsent,
    questions: v.array(speakingQuestion),
  }),
  v.transform((part) => ({ ...part, maxTurns: part.maxTurns ?? part.questions.length })),
);
export type SpeakingPart = v.InferOutput<typeof speakingPart>;

const pronunciationSummary = orNull(
  wireRecord({ score: numberOrNull, accuracy: v.number(), samples: v.number(), in_band: v.boolean() }),
);

/**
 * Upgrades and review_added become empty lists when not sent and can be looped over without a
 * check; items stays undefined and needs one.
 */
const speakingScore = wireRecord({
  score: maybeNumber,
  band: numberOrNull,
  lo: numberOrNull,
  hi: numberOrNull,
  criteria,
  one_thing: textOrNull,
  upgrades: absentOrNullAs(v.array(wireRecord({ said: v.string(), better: v.string(), why: v.string() })), []),
  metrics: orNull(wireRecord({ words: v.number(), seconds: v.number(), wpm: v.number() })),
  pronunciation: pronunciationSummary,
  review_added: absentOrNullAs(v.array(wireRecord({ said: v.string(), better: v.string() })), []),
  items: absentOrNullAs(
    v.array(
      wireRecord({
        id: v.string(),
        part: textOrNull,
        kind: textOrNull,
        tier: textOrNull,
        weight: v.number(),
        points: numberOrNull,
      }),
    ),
    undefined,
  ),
});
export type SpeakingScore = v.InferOutput<typeof speakingScore>;

/**
 * Unlike the open record of criteria in the score, a set sent here must have all three numbers or
 * the parse fails.
 */
const retakeSide = orNull(
  wireRecord({
    transcript: v.string(),
    seconds: v.number(),
    criteria: orNull(wireRecord({ fluency: v.number(), lexical: v.number(), grammar: v.number() })),
    pronunciation: pronunciationSummary,
    band: numberOrNull,
  }),
);
/**
 * The null is taken off, so this type stands for a side that was really sent.
 */
export type RetakeSide = NonNullable<v.InferOutput<typeof retakeSide>>;

/**
 * Either side may be null on its own, so a retake can be read before there is anything to compare.
 */
const speakingRetake = wireRecord({
  question_id: v.string(),
  /** Stands in for the question's id when the new take is uploaded. */
  take_id: v.string(),
  text: v.string(),
  transcript: textOrNull,
  before: retakeSide,
  after: retakeSide,
});
export type SpeakingRetake = v.InferOutput<typeof speakingRetake>;

const modelAnswer = wireRecord({ question_id: v.string(), score: v.number(), text: v.string() });
export type ModelAnswerItem = v.InferOutput<typeof modelAnswer>;

/**
 * A section with nothing marked still parses: score and retake become null, the model answers an
 * empty list.
 */
export const speakingSection = wireRecord({
  ...sectionTop,
  skill: v.literal('speaking'),
  parts: v.array(speakingPart),
  score: orNull(speakingScore),
  retake: orNull(speakingRetake),
  model_answers: absentOrNullAs(v.array(modelAnswer), []),
});
export type SpeakingSection = v.InferOutput<typeof speakingSection>;

/**
 * For part_done and retake a null means the same as missing. The two differ for next_question, so
 * its schema must not fold one into the other.
 */
export const speakingTakeResponse = wireRecord({
  question_id: v.string(),
  transcript: v.string(),
  seconds: v.number(),
  /** Null when no question follows; missing when the part asks none of its own. */
  next_question: maybeAbsent(v.nullable(wireRecord({ id: v.string(), text: v.string(), generated: noUnlessTrue }))),
  part_done: absentOrNullAs(v.boolean(), undefined),
  retake: absentOrNullAs(wireRecord({ before: retakeSide, after: retakeSide }), undefined),
});
export type SpeakingTakeResult = v.InferOutput<typeof speakingTakeResponse>;
