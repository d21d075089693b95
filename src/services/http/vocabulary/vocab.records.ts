import * as v from 'valibot';
import { pronunciation } from '../lab/pronunciation-result.records';
import { learnerLevel, wordTimes } from '../transport/core.records';
import {
  absentAs,
  amount,
  count,
  maybeAbsent,
  orNothing,
  orNull,
  textMap,
  textOrNull,
  wholeNumber,
  wireRecord,
} from '../transport/wire';

const text = v.string();
const texts = v.array(text);
const nullableText = v.nullable(text);
const countOrZero = absentAs(count, 0);

const wordKind = absentAs(v.picklist(['word', 'chunk', 'expr']), 'word');

/** How far the learner has got with a word. */
const wordStage = v.picklist(['seen', 'recognized', 'said', 'used']);

/** Seconds until the next review, for each rating. */
const reviewIntervals = v.object({ again: amount, hard: amount, good: amount, easy: amount });

const wordExpr = wireRecord({
  group: text,
  register: text,
  level: wholeNumber(0, 3),
  variety: absentAs(texts, []),
  particle: textOrNull,
  separable: orNull(v.boolean()),
  /** The expression's words, to be put in order. */
  split: textOrNull,
  /** A stiff wording, to be said naturally. */
  stiff: textOrNull,
  confusable: absentAs(texts, []),
  /** Other transcripts that count as this expression. */
  heard_as: absentAs(texts, []),
  fresh_until: textOrNull,
});
export type VocabExpr = v.InferOutput<typeof wordExpr>;

const wordFrame = wireRecord({
  id: text,
  /** With "___" where `fill` goes. */
  text,
  fill: text,
  sentence: text,
  audio_url: textOrNull,
});
export type WordFrame = v.InferOutput<typeof wordFrame>;

/** A word, chunk or expression. The lists that begin with `example` run along `examples`. */
export const vocabWord = wireRecord({
  id: text,
  text,
  kind: wordKind,
  expr: maybeAbsent(wordExpr),
  expr_text: maybeAbsent(
    wireRecord({ group: textOrNull, register: textOrNull, register_hint: textOrNull, note: textOrNull }),
  ),
  ipa: nullableText,
  /** Names the picture and the meaning. */
  concept: text,
  meaning: textOrNull,
  audio_url: nullableText,
  image_url: textOrNull,
  examples: absentAs(texts, []),
  example_gloss: absentAs(v.array(nullableText), []),
  example_ipa: maybeAbsent(texts),
  example_audio_urls: absentAs(v.array(nullableText), []),
  example_word_times: absentAs(v.array(v.nullable(wordTimes)), []),
  article: maybeAbsent(text),
  gender: maybeAbsent(v.picklist(['m', 'f', 'n'])),
  plural: maybeAbsent(text),
  forms: maybeAbsent(texts),
  variants: maybeAbsent(v.array(v.object({ region: text, text }))),
  frame: maybeAbsent(wordFrame),
  note: maybeAbsent(text),
  /** Null or missing for a word not met yet. */
  stage: v.nullish(wordStage),
  used_count: maybeAbsent(count),
  next_s: maybeAbsent(reviewIntervals),
});
export type VocabWord = v.InferOutput<typeof vocabWord>;

const grammarReview = wireRecord({
  id: text,
  said: text,
  correct: text,
  hint: nullableText,
  scenario_id: nullableText,
  created_at: text,
  next_s: reviewIntervals,
});
export type GrammarReviewItem = v.InferOutput<typeof grammarReview>;

export const vocabTodayResponse = wireRecord({
  set_id: nullableText,
  new_words: v.array(vocabWord),
  reviews_due: count,
  review_words: v.array(vocabWord),
  grammar_reviews: absentAs(v.array(grammarReview), []),
  /** Many reviews are due: fewer new words, or none until they are done. */
  paused: v.nullable(v.picklist(['backlog_slow', 'backlog_pause'])),
  tier: count,
});
export type VocabToday = v.InferOutput<typeof vocabTodayResponse>;

export const vocabSetResponse = wireRecord({
  id: text,
  tier: count,
  level: v.nullable(learnerLevel),
  title: nullableText,
  words: v.array(vocabWord),
  scenario_id: nullableText,
});
export type VocabSet = v.InferOutput<typeof vocabSetResponse>;

/** A word with others that can stand beside it as wrong choices. */
export const vocabWordOneResponse = v.object({ word: vocabWord, pool: absentAs(v.array(vocabWord), []) });
export type VocabWordOne = v.InferOutput<typeof vocabWordOneResponse>;

const wordStatus = v.picklist(['learned', 'reviewing', 'relearning', 'new']);
export type WordStatus = v.InferOutput<typeof wordStatus>;

const listItem = v.object({
  id: text,
  text,
  kind: wordKind,
  expr: v.optional(v.object({ group: text, register: text, level: wholeNumber() })),
  ipa: nullableText,
  concept: text,
  meaning: textOrNull,
  tier: count,
  stage: v.nullable(wordStage),
  lapses: count,
  due: nullableText,
});
export type WordListItem = v.InferOutput<typeof listItem>;

export const vocabWordsResponse = wireRecord({
  status: wordStatus,
  total: count,
  counts: v.object({ learned: count, reviewing: count, relearning: count, new: count }),
  items: v.array(listItem),
  /** Null on the last page. */
  next_offset: v.nullable(count),
});
export type WordListPage = v.InferOutput<typeof vocabWordsResponse>;

/** How far the learner is with the expressions that native speakers use. */
export const nativeResponse = v.object({
  available: v.boolean(),
  groups: v.array(
    v.object({
      id: text,
      label: nullableText,
      total: wholeNumber(),
      started: wholeNumber(),
      learned: wholeNumber(),
    }),
  ),
  scenes: v.object({ total: wholeNumber(), done: wholeNumber() }),
  due: countOrZero,
});
export type NativeOverview = v.InferOutput<typeof nativeResponse>;

const tiers = v.pipe(
  v.array(
    v.object({
      id: text,
      /** Words up to and including this tier. */
      words: wholeNumber(),
      published: v.optional(count),
      learned: wholeNumber(),
      reviewing: countOrZero,
      new: countOrZero,
    }),
  ),
  v.transform((list) =>
    list.map((tier, index) => ({
      ...tier,
      /** Words in this tier alone. */
      published: tier.published ?? Math.max(0, tier.words - (list[index - 1]?.words ?? 0)),
    })),
  ),
);
export type VocabTier = v.InferOutput<typeof tiers>[number];

export const vocabProgressResponse = wireRecord({
  tier: count,
  unit: v.picklist(['word', 'lemma']),
  tiers,
  learned: count,
  reviewing: countOrZero,
  due_today: count,
  size_est: v.nullable(v.number()),
  tested_at: textOrNull,
  /** Per cent of everyday speech whose words the learner can catch. */
  coverage: orNull(v.pipe(v.number(), v.minValue(0), v.maxValue(100))),
  tier_up_ready: absentAs(v.boolean(), false),
  size_test: absentAs(v.boolean(), true),
});
export type VocabProgress = v.InferOutput<typeof vocabProgressResponse>;

export const reviewsResponse = orNothing(wireRecord({ updated: wholeNumber(), due_today: wholeNumber() }));

export const sizeTestStartResponse = wireRecord({
  test_id: text,
  /** Each word with the concept ids of the meanings to choose from. */
  items: v.array(v.object({ id: text, text, choices: v.pipe(texts, v.minLength(1)) })),
  /** By concept id. */
  meanings: absentAs(textMap(nullableText), {}),
});
export type SizeTest = v.InferOutput<typeof sizeTestStartResponse>;

export const sizeTestFinishResponse = wireRecord({ size_est: v.number(), tier_suggested: count });
export type SizeTestResult = v.InferOutput<typeof sizeTestFinishResponse>;

const criterion = v.object({ value: count, need: count, ok: v.boolean() });

/** What still stands between the learner and the next tier. */
export const tierUpResponse = wireRecord({
  tier: count,
  /** Null at the top. */
  next: v.nullable(count),
  ready: v.boolean(),
  provisional: v.boolean(),
  size: v.nullable(criterion),
  listening: v.nullable(
    wireRecord({
      correct: count,
      total: count,
      score: v.nullable(v.number()),
      need: v.number(),
      ok: v.boolean(),
      tested_at: nullableText,
    }),
  ),
  used: v.nullable(criterion),
  can_do: absentAs(texts, []),
});
export type TierUpStatus = v.InferOutput<typeof tierUpResponse>;

export const tierUpApplyResponse = orNothing(v.object({ tier: count }));

export const vocabSayResponse = v.pipe(
  v.object({
    /** The text that was graded. */
    text,
    pronounce: pronunciation,
    heard: v.optional(text),
    /** False when the learner said other words. */
    match: v.optional(v.boolean()),
  }),
  v.transform(({ pronounce, ...said }) => ({ ...said, result: pronounce })),
);
export type WordSayResult = v.InferOutput<typeof vocabSayResponse>;
