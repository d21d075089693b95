/*
 * Turns the blocks of a learning path, and the verdicts on attempts at them, from wire form into
 * checked records. `blockResponse` picks a schema by `kind`, and each kind adds its own members to
 * a shared head. The wire helpers give camelCase names and fill in optional members that were left
 * out, with null, an empty list or another fallback. A required member that is missing or out of
 * range fails the whole parse.
 */
import * as v from 'valibot';
import {
  absentAs,
  amount,
  count,
  filledText,
  orNull,
  ratio,
  textMap,
  textOrNull,
  wholeNumber,
  wireRecord,
} from '../transport/wire';
import { blockGrading, paragraph, pathSkill, question, resultItem } from './path-shared.records';

/**
 * A missing list reads as empty, so callers can loop without a check. The strings themselves may
 * be empty.
 */
const texts = absentAs(v.array(v.string()), []);
/**
 * Unlike in `texts`, one empty string in the list fails the block.
 */
const filledTexts = absentAs(v.array(filledText), []);

export const handwriteTolerance = v.object({
  /** Widens the limits within which a stroke counts as right. */
  stroke: v.number(),
  order: v.picklist(['strict', 'lenient']),
});
export type HandwriteTolerance = v.InferOutput<typeof handwriteTolerance>;

/** Strokes and their centre lines lie in a square box of 1024 units. */
export const handwriteChar = wireRecord({
  c: filledText,
  /** SVG path data of each stroke's outline. */
  strokes: texts,
  medians: absentAs(v.array(v.array(v.strictTuple([v.number(), v.number()]))), []),
  readings: texts,
  components: texts,
  order_checked: absentAs(v.boolean(), false),
  word: orNull(v.object({ text: filledText, meaning: textOrNull })),
  audio_url: textOrNull,
});
/**
 * Only `c` must be sent. A point of `medians` is exactly two numbers: [1, 2] passes, while [1, 2,
 * 3] fails the character.
 */
export type HandwriteChar = v.InferOutput<typeof handwriteChar>;

/**
 * Kept as bare entries, not a schema, so that they can be spread into both `typingPart` and the
 * typing block; a change here reaches both. `items` needs at least one word, each with a level
 * from 1 to 4. A `length` of 0 can mean that none was sent.
 */
const typingEntries = {
  method: orNull(
    wireRecord({
      id: filledText,
      kind: v.picklist(['phonetic_pick', 'compose', 'direct']),
      /** The rows of the keyboard that is drawn. */
      keys: absentAs(v.array(v.array(v.string())), []),
      tone_marks: absentAs(v.picklist(['digits', 'marks', 'none']), 'none'),
      tones_required: absentAs(v.boolean(), false),
      setup: textOrNull,
    }),
  ),
  syllables: texts,
  items: v.pipe(
    v.array(
      wireRecord({
        index: count,
        level: wholeNumber(1, 4),
        word: filledText,
        /** The word in its own script. At level 1 it is shown, and the learner types its code. */
        text: textOrNull,
        reading: textOrNull,
        meaning: textOrNull,
        length: absentAs(count, 0),
        audio_url: textOrNull,
        letters: orNull(v.array(v.string())),
        mask: textOrNull,
      }),
    ),
    v.minLength(1),
  ),
  candidates: absentAs(textMap(v.array(v.string())), {}),
  phrases: absentAs(textMap(v.array(v.string())), {}),
};
export const typingPart = wireRecord(typingEntries);
export type TypingPart = v.InferOutput<typeof typingPart>;
/**
 * Taken from the parsed list, so its names are the camelCase ones, such as `audioUrl`.
 */
export type TypingItem = TypingPart['items'][number];

/**
 * The head that every kind of block spreads in. Id, unit, minutes and grading are required; a head
 * with just these reads with a null title, skill and layer and no micro-skills.
 */
const common = {
  id: filledText,
  unit: filledText,
  title: textOrNull,
  minutes: amount,
  skill: orNull(pathSkill),
  grading: blockGrading,
  micro_skills: texts,
  /** The exam whose kinds of question the block uses. */
  layer: orNull(
    v.object({
      exam: filledText,
      chosen: absentAs(v.boolean(), false),
      section: textOrNull,
      note: textOrNull,
    }),
  ),
};

/**
 * The literal `kind` decides which schema applies, so an unknown kind such as 'dance' is refused.
 * Sound groups, spelling and typing items, and handwriting levels need at least one entry, while
 * lists such as questions or vocabulary words may be empty.
 */
export const blockResponse = v.variant('kind', [
  wireRecord({
    ...common,
    kind: v.literal('vocab'),
    words: v.array(filledText),
    collocations: absentAs(
      v.array(
        v.object({
          text: filledText,
          gloss: textOrNull,
          /** The phrase with "___" for the word to choose. */
          blank: textOrNull,
          choices: texts,
        }),
      ),
      [],
    ),
  }),
  wireRecord({ ...common, kind: v.literal('grammar'), point: filledText }),
  wireRecord({
    ...common,
    kind: v.literal('listen'),
    lines: v.array(wireRecord({ speaker: textOrNull, text: filledText, audio_url: textOrNull })),
    questions: v.array(question),
  }),
  wireRecord({
    ...common,
    kind: v.literal('read'),
    format: filledText,
    heading: textOrNull,
    paragraphs: v.array(paragraph),
    questions: v.array(question),
  }),
  wireRecord({
    ...common,
    kind: v.literal('write'),
    prompt: filledText,
    format: filledText,
    min_words: wholeNumber(1),
    max_words: wholeNumber(1),
  }),
  wireRecord({
    ...common,
    kind: v.literal('speak'),
    prompt: filledText,
    scenario_id: textOrNull,
    questions: texts,
    target_words: texts,
  }),
  wireRecord({ ...common, kind: v.literal('quiz'), questions: v.array(question) }),
  wireRecord({
    ...common,
    kind: v.literal('sound'),
    rule: textOrNull,
    groups: v.pipe(v.array(v.object({ ipa: filledText, example: filledText })), v.minLength(1)),
    words: filledTexts,
    say: absentAs(v.array(v.object({ text: filledText, focus: filledTexts })), []),
  }),
  wireRecord({
    ...common,
    kind: v.literal('spell'),
    items: v.pipe(
      v.array(
        wireRecord({
          kind: v.picklist(['name', 'email', 'word']),
          line: filledText,
          length: wholeNumber(1),
          audio_url: textOrNull,
        }),
      ),
      v.minLength(1),
    ),
    say_prompt: textOrNull,
    can_say: absentAs(v.boolean(), false),
    confusables: absentAs(v.array(v.array(filledText)), []),
  }),
  wireRecord({
    ...common,
    kind: v.literal('link'),
    /** The feature that the block opens, and what to open there. */
    feature: filledText,
    ref: textOrNull,
    skills: absentAs(v.array(pathSkill), []),
    optional: absentAs(v.boolean(), false),
  }),
  wireRecord({
    ...common,
    kind: v.literal('handwrite'),
    levels: v.pipe(v.array(wholeNumber(1, 4)), v.minLength(1)),
    tolerance: handwriteTolerance,
    chars: v.array(handwriteChar),
  }),
  wireRecord({ ...common, kind: v.literal('typing'), ...typingEntries }),
]);
export type PathBlock = v.InferOutput<typeof blockResponse>;
/**
 * Picks one member of the union: `PathBlockOf<'write'>` is the block with `prompt`, `minWords` and
 * `maxWords`.
 */
export type PathBlockOf<Kind extends PathBlock['kind']> = Extract<PathBlock, { kind: Kind }>;

/**
 * Only `summary` is required. A fix may lack its place in the text, so test `start` and `end` for
 * null before marking anything; 3 and 5 cover positions 3 and 4. `previous_score` must lie from 0
 * to 1, while a criterion's score has no limits here.
 */
const feedback = wireRecord({
  summary: v.string(),
  fixes: absentAs(
    v.array(
      wireRecord({
        wrong: v.string(),
        right: v.string(),
        why: v.string(),
        grammar_point: textOrNull,
        /** Where `wrong` stands in the learner's text, `end` not included. */
        start: orNull(count),
        end: orNull(count),
      }),
    ),
    [],
  ),
  criteria: absentAs(v.array(v.object({ id: filledText, score: v.number() })), []),
  rewrite: absentAs(v.boolean(), false),
  target_words: orNull(v.object({ used: texts, missed: texts })),
  previous_score: orNull(ratio),
});

/** The verdict on any graded attempt of the path: a block, a check's section, a library text, a practice set. */
export const blockResultResponse = wireRecord({
  attempt_id: filledText,
  score: ratio,
  passed: v.boolean(),
  grading: blockGrading,
  micro_skills: absentAs(v.array(v.object({ id: filledText, correct: amount, total: amount })), []),
  items: absentAs(v.array(resultItem), []),
  feedback: orNull(feedback),
  unit: absentAs(wireRecord({ blocks_done: count, blocks_total: count, done: v.boolean() }), {
    blocks_done: 0,
    blocks_total: 0,
    done: false,
  }),
});
/**
 * `unit` is present even when the answer left it out: it then reads as 0 of 0 blocks and not done.
 * That fallback is written in wire names because it still passes through the renaming schema.
 */
export type BlockResult = v.InferOutput<typeof blockResultResponse>;
export type BlockFeedback = v.InferOutput<typeof feedback>;
