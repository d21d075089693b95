/*
 * Reads the listening and reading sections of an attempt, which share one shape each for
 * questions, reviews and scores. Listening questions belong to parts with spoken lines, reading
 * questions to passages with paragraphs. Both sections spread in sectionTop and marks, and their
 * literal skill lets a variant tell them apart.
 */
import * as v from 'valibot';
import { textIfAny } from '../transport/core.records';
import { absentOrNullAs, brokenAs, numberOrNull, orNull, textOrNull, wireRecord } from '../transport/wire';
import { noUnlessTrue } from './exam.records';
import { figureField } from './exam-figure.records';
import { maybeNumber, sectionTop, textOrEmpty } from './exam-section.records';

/**
 * Any string passes as type, and an unknown ui is dropped, so a new sort of question doesn't fail
 * its section. Missing options become an empty list.
 */
const question = wireRecord({
  n: v.number(),
  type: v.string(),
  stem: textOrEmpty,
  ui: brokenAs(v.picklist(['options', 'match', 'label', 'gap', 'multi', 'cloze']), undefined),
  options: absentOrNullAs(
    v.array(wireRecord({ id: v.string(), text: textOrEmpty, image: textIfAny, image_alt: textIfAny })),
    [],
  ),
  word_limit: numberOrNull,
  /** The label of the figure that stands for this question's blank. */
  label: textIfAny,
  figure: figureField,
});
export type ExamQuestion = v.InferOutput<typeof question>;

/**
 * The answer ends up as text whatever its form: ['A', 'C'] becomes "A, C" and 12 becomes "12".
 */
const questionReview = wireRecord({
  n: v.number(),
  correct: v.boolean(),
  your: textOrNull,
  answer: v.pipe(
    v.union([v.string(), v.number(), v.array(v.string())]),
    v.transform((answer) => (Array.isArray(answer) ? answer.join(', ') : String(answer))),
  ),
  explain: textOrNull,
});
export type QuestionReview = v.InferOutput<typeof questionReview>;

const sectionScore = wireRecord({
  raw: v.number(),
  total: v.number(),
  band: numberOrNull,
  lo: numberOrNull,
  hi: numberOrNull,
  capped: noUnlessTrue,
  floored: noUnlessTrue,
});
export type SectionScore = v.InferOutput<typeof sectionScore>;

/**
 * Both are null when not sent, so a section without marks still parses.
 */
const marks = {
  review: orNull(v.array(questionReview)),
  score: orNull(sectionScore),
};

/**
 * A sent count wins, even 0, because ?? passes over null and undefined alone. Without it the lines
 * are counted, and without lines the count is 0. The transform runs on the converted record, hence
 * lineCount.
 */
const listeningPart = v.pipe(
  wireRecord({
    id: v.string(),
    title: textOrNull,
    line_count: maybeNumber,
    figure: figureField,
    questions: v.array(question),
    lines: orNull(v.array(wireRecord({ voice: textOrNull, text: v.string() }))),
  }),
  v.transform((part) => ({ ...part, lineCount: part.lineCount ?? part.lines?.length ?? 0 })),
);
export type ListeningPart = v.InferOutput<typeof listeningPart>;

export const listeningSection = wireRecord({
  ...sectionTop,
  skill: v.literal('listening'),
  parts: v.array(listeningPart),
  ...marks,
});
export type ListeningSection = v.InferOutput<typeof listeningSection>;

const readingPassage = wireRecord({
  id: v.string(),
  title: textOrNull,
  paragraphs: v.array(wireRecord({ label: textOrNull, text: v.string() })),
  figure: figureField,
  questions: v.array(question),
});
export type ReadingPassage = v.InferOutput<typeof readingPassage>;

export const readingSection = wireRecord({
  ...sectionTop,
  skill: v.literal('reading'),
  passages: v.array(readingPassage),
  ...marks,
});
export type ReadingSection = v.InferOutput<typeof readingSection>;
