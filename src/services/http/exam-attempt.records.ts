/*
 * Describes an exam attempt as the gateway sends it, with its listening, reading, writing and
 * speaking sections, and turns it into the records that the rest of the program uses. Small
 * readers for optional values come first, then the parts of each skill, then the attempt that
 * joins them; the exported types are inferred from the results. Where a field may be missing, the
 * transforms settle it here, so that callers meet one shape. The schemas are built while the
 * module loads, so each must stand below those it uses.
 */
import * as v from 'valibot';
import { textIfAny } from './core.records';
import { attemptKind, bandEstimate, examLessonRef, listeningPlays, noUnlessTrue, weakArea } from './exam.records';
import { figureField } from './exam-figure.records';
import { absentOrNullAs, brokenAs, count, maybeAbsent, numberOrNull, orNull, textOrNull, wireRecord } from './wire';

/**
 * For texts where missing and empty mean the same to the reader of the record.
 */
const textOrEmpty = absentOrNullAs(v.string(), '');
/**
 * Fits only where 0 and "not sent" may be treated alike, as with preparation time.
 */
const numberOrZero = absentOrNullAs(v.number(), 0);
/**
 * Keeps "not sent" apart from 0, so that a later step can put in a value of its own.
 */
const maybeNumber = absentOrNullAs(v.number(), undefined);
/**
 * JSON keys are strings, so even answers filed by question number are looked up by a string key.
 */
const texts = v.record(v.string(), v.string());
const maybeTexts = absentOrNullAs(texts, undefined);
/**
 * Scores by the name of the criterion. The names are left open, so a caller can't count on a
 * certain one being there.
 */
const criteria = orNull(v.record(v.string(), v.number()));

/** Present only when true. */
const trueOrAbsent = v.pipe(
  noUnlessTrue,
  v.transform((yes) => yes || undefined),
);
/** A list that is missing in the record when it has nothing in it. */
const textsIfAny = v.pipe(
  absentOrNullAs(v.array(v.string()), []),
  v.transform((list) => (list.length > 0 ? list : undefined)),
);

/**
 * A place in the listening section, given as a part and a line.
 */
const listenCursor = wireRecord({ part: v.number(), line: v.number() });
export type ListenCursor = v.InferOutput<typeof listenCursor>;

/**
 * The work saved so far. One shape serves every skill, so the fields that don't apply to a section
 * are simply not there.
 */
const sectionDraft = wireRecord({
  /** By question number. */
  answers: maybeTexts,
  flagged: absentOrNullAs(v.array(v.number()), undefined),
  cursor: maybeAbsent(v.nullable(listenCursor)),
  /** By writing task. */
  texts: maybeTexts,
  saved_at: textOrNull,
});
export type SectionDraft = v.InferOutput<typeof sectionDraft>;

/**
 * The fields that all four kinds of section share. It is a plain object and not a schema, so that
 * each section can spread it next to its own skill, which must sit at the top level for the
 * variant below to choose by.
 */
const sectionTop = {
  key: v.string(),
  status: v.picklist(['open', 'done']),
  minutes: v.number(),
  deadline_at: textOrNull,
  /** The clock counts active time and may rest, instead of running to a deadline. */
  pausable: noUnlessTrue,
  active_s: numberOrZero,
  draft: orNull(sectionDraft),
  late: noUnlessTrue,
  plays: absentOrNullAs(listeningPlays, undefined),
  navigation: absentOrNullAs(
    wireRecord({
      back_between_tasks: v.boolean(),
      free_inside_tasks: orNull(v.array(v.number())),
    }),
    undefined,
  ),
};

// Listening and reading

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
 * The expected answer may come as a text, a number or a list, and always ends up as one text to
 * show: 7 becomes "7", and ["a", "b"] becomes "a, b".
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

/**
 * The band and its bounds are null when there is no estimate, so check them before calculating
 * with them.
 */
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
 * Shared by listening and reading, which are marked question by question. Both fields are null
 * when no marks were sent.
 */
const marks = {
  review: orNull(v.array(questionReview)),
  score: orNull(sectionScore),
};

/**
 * The number of lines is taken from the gateway if sent, even when it is 0, else from the lines
 * themselves, else it is 0. A part with 12 lines and no line_count gets 12. The lines can be null
 * while the count is known, so use lineCount and not the length of the list.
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

/**
 * The literal skill is what selects this schema and what narrows the type for callers.
 */
const listeningSection = wireRecord({
  ...sectionTop,
  skill: v.literal('listening'),
  parts: v.array(listeningPart),
  ...marks,
});
export type ListeningSection = v.InferOutput<typeof listeningSection>;

/**
 * Uses the same question schema as listening, so a change to questions affects both skills.
 */
const readingPassage = wireRecord({
  id: v.string(),
  title: textOrNull,
  paragraphs: v.array(wireRecord({ label: textOrNull, text: v.string() })),
  figure: figureField,
  questions: v.array(question),
});
export type ReadingPassage = v.InferOutput<typeof readingPassage>;

const readingSection = wireRecord({
  ...sectionTop,
  skill: v.literal('reading'),
  passages: v.array(readingPassage),
  ...marks,
});
export type ReadingSection = v.InferOutput<typeof readingSection>;

// Writing

const writingChoice = wireRecord({
  group: v.string(),
  pick: v.number(),
  of: v.number(),
  options: v.array(v.string()),
  chosen: textOrNull,
});
export type WritingChoice = v.InferOutput<typeof writingChoice>;

/**
 * The numbers behind a chart. Nothing here checks that a series has as many values as there are
 * categories.
 */
const writingChart = wireRecord({
  kind: v.string(),
  title: v.string(),
  unit: textOrEmpty,
  categories: v.array(v.string()),
  series: v.array(wireRecord({ name: v.string(), values: v.array(v.number()) })),
});
export type WritingChart = v.InferOutput<typeof writingChart>;

/**
 * A missing weight counts as 1, so tasks weigh the same unless told otherwise. The alternative
 * text is kept only together with an image: without one, both keys are absent, and with one,
 * imageAlt may still be null. Empty lists of tokens, given words or bullets are left out too, so a
 * check for presence is enough.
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
/**
 * Also the return type of errorOfFix, which keeps errors from both sources in one shape.
 */
export type FeedbackError = v.InferOutput<typeof feedbackError>;

/**
 * The simpler form of a correction, with no place in the text and no type.
 */
const fix = wireRecord({ wrong: v.string(), right: v.string(), why: v.string() });

/**
 * Lifts a simple fix into the form of a full error. The offsets are null because a fix doesn't say
 * where it belongs, so code that marks errors in the text must cope with null.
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

/**
 * One side of the comparison between the first text and the rewritten one.
 */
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
 * Evens out two ways of sending corrections. If errors is null or missing, it is built from the
 * fixes, so two fixes give two errors without offsets; an empty list of errors is kept as it is,
 * and the fixes are then not used. The comparison survives only beside a rewrite: when the rewrite
 * is null, compare is null as well, even if the gateway sent one.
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
        explain: orNull(v.union([v.string(), texts])),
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
 * Has its own score with one entry per task, in place of the review and score of listening and
 * reading. Choices are left out when there are none, so their presence means that the learner has
 * something to choose.
 */
const writingSection = v.pipe(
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

// Speaking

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
 * When max_turns is not sent, the number of questions already in the part is used: three questions
 * give 3. In a part with follow-ups the list may grow, so the value reflects the moment of
 * reading. A part without a mode is "fixed".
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

/**
 * The null is part of this schema, which is why it is used below without another wrapper and why
 * the exported type strips it off.
 */
const pronunciationSummary = orNull(
  wireRecord({ score: numberOrNull, accuracy: v.number(), samples: v.number(), in_band: v.boolean() }),
);
export type PronunciationSummary = NonNullable<v.InferOutput<typeof pronunciationSummary>>;

/**
 * Upgrades and added reviews are empty lists when not sent, so they can be looped over directly.
 * Items stay undefined instead, which keeps "not scored by item" apart from an empty list.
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
 * One take of a question that was answered twice. Unlike the open criteria above, these are three
 * fixed names, and all three are needed once the object is there.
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
export type RetakeSide = NonNullable<v.InferOutput<typeof retakeSide>>;

/**
 * Before and after are read separately and either can be null, so a comparison needs a check of
 * both.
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

/**
 * Tied to its question by the question's id and not by its position in the list.
 */
const modelAnswer = wireRecord({ question_id: v.string(), score: v.number(), text: v.string() });
export type ModelAnswerItem = v.InferOutput<typeof modelAnswer>;

/**
 * Model answers default to an empty list, while the score and the retake are null when not sent.
 */
const speakingSection = wireRecord({
  ...sectionTop,
  skill: v.literal('speaking'),
  parts: v.array(speakingPart),
  score: orNull(speakingScore),
  retake: orNull(speakingRetake),
  model_answers: absentOrNullAs(v.array(modelAnswer), []),
});
export type SpeakingSection = v.InferOutput<typeof speakingSection>;

// The attempt

const section = v.variant('skill', [listeningSection, readingSection, writingSection, speakingSection]);
/**
 * A union told apart by skill: checking that field is enough to reach parts, passages or tasks. A
 * section with any other skill fails the parse, and the whole attempt with it.
 */
export type ExamSection = v.InferOutput<typeof section>;

/**
 * The estimates for the whole test and for each skill. A skill may be missing, as a test need not
 * cover all four, so don't assume an entry for each.
 */
const attemptResult = wireRecord({
  overall: bandEstimate,
  skills: wireRecord({
    listening: maybeAbsent(bandEstimate),
    reading: maybeAbsent(bandEstimate),
    writing: maybeAbsent(bandEstimate),
    speaking: maybeAbsent(bandEstimate),
  }),
  weak: v.array(weakArea),
  next: v.nullable(examLessonRef),
  /** A test one level up or down, to try next. */
  next_level: orNull(
    wireRecord({
      direction: v.picklist(['up', 'down']),
      band: v.number(),
      item_id: v.string(),
      title: v.string(),
      minutes: v.number(),
    }),
  ),
});
export type AttemptResult = v.InferOutput<typeof attemptResult>;

/**
 * The root of the schemas above. One answer carries the sections with their drafts, tasks and
 * scores, so a failure deep inside one of them rejects the entire attempt.
 */
export const attemptResponse = wireRecord({
  id: v.string(),
  kind: attemptKind,
  item_id: v.string(),
  title: v.string(),
  status: v.picklist(['open', 'finished']),
  sections: v.array(section),
  /** Null until the attempt is finished. */
  result: v.nullable(attemptResult),
});
export type ExamAttempt = v.InferOutput<typeof attemptResponse>;

/**
 * What comes back after one spoken answer. It brings only the new question or the two sides of a
 * retake, not the section they belong to, so the caller has to fit them into the attempt it holds.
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

/**
 * Either field may be null, so a caller must be ready for a line with no sound or with no text.
 */
export const voiceLineResponse = wireRecord({ audio_url: textOrNull, text: textOrNull });
export type VoiceLine = v.InferOutput<typeof voiceLineResponse>;

/**
 * Confirms the saving only; the draft itself is not sent back.
 */
export const draftSavedResponse = wireRecord({ saved: v.boolean() });
