/*
 * Checks the gateway's answers about the placement test and turns them into the records that the
 * app uses. `wireRecord` reads snake_case keys into camelCase ones (`max_seconds` becomes
 * `maxSeconds`) and drops keys it doesn't list. Entry objects such as `formEntries` and
 * `outcomeEntries` are spread into several schemas, so one edit there changes each variant. The
 * exported types are inferred from the schemas, after renaming and fallbacks.
 */
import * as v from 'valibot';
import { isRecord } from '@/core/is-record';
import { pathCefr } from '../path/path-shared.records';
import { cefr, learnerLevel } from '../transport/core.records';
import {
  absentAs,
  count,
  maybeAbsent,
  numberOrNull,
  onlyMember,
  orNull,
  textMap,
  textOrNull,
  wholeNumber,
  wireRecord,
} from '../transport/wire';

const text = v.string();
const nullableText = v.nullable(text);
/**
 * Null is a valid level here, but the key itself has to be present.
 */
const nullableCefr = v.nullable(cefr);
/**
 * Unlike `nullableCefr`, a missing key is fine too and reads as null.
 */
const levelOrNull = orNull(learnerLevel);

/** Only the listed values of a list; a gateway may know more of them than this app. */
const onlyKnown = <const Value extends string>(known: readonly Value[]) =>
  v.pipe(
    v.array(text),
    v.transform((list) => list.filter((item): item is Value => known.some((value) => value === item))),
  );

/**
 * Unknown goals drop out without failing the answer, and the rest keep their order: `greetSelf`,
 * `sing`, `finalSounds` reads as `greetSelf`, `finalSounds`. A new goal has to be listed here
 * before it can reach a screen.
 */
const goals = onlyKnown([
  'fullSentences',
  'finalSounds',
  'threeMinutes',
  'greetSelf',
  'numbersPrices',
  'askDirections',
]);

/**
 * A pick needs exactly four choices, and a question may allow at most 30 seconds: 31 fails the
 * whole form. Sentences have no such upper limit.
 */
const formEntries = {
  attempt: count,
  test_level: levelOrNull,
  early_exit_after: absentAs(wholeNumber(1), 2),
  sentences: v.array(wireRecord({ id: text, text, max_seconds: v.number() })),
  listen_pick: onlyMember(
    'items',
    v.array(
      wireRecord({
        id: text,
        text,
        audio_url: textOrNull,
        choices: v.pipe(v.array(text), v.length(4)),
        images: absentAs(textMap(nullableText), {}),
      }),
    ),
  ),
  questions: v.array(wireRecord({ id: text, text, max_seconds: v.pipe(v.number(), v.maxValue(30)) })),
  done: absentAs(v.array(text), []),
};
export const placementFormResponse = wireRecord(formEntries);
export type PlacementForm = v.InferOutput<typeof placementFormResponse>;

export const readAnswerResponse = wireRecord({ early_exit: absentAs(v.boolean(), false) });

/** How far the learner is in the reading part, and the next question. */
export const readingViewResponse = v.object({
  index: count,
  total: count,
  done: v.boolean(),
  item: v.nullable(
    v.object({
      id: text,
      passage: textOrNull,
      stem: text,
      options: v.pipe(v.array(v.object({ id: text, text })), v.minLength(2)),
    }),
  ),
});
/**
 * Nothing ties `done` to `item`, so test `item` for null by itself.
 */
export type PlacementReading = v.InferOutput<typeof readingViewResponse>;

/**
 * `parts` skips names it doesn't list, so `listen`, `speak`, `reading` becomes `listen`,
 * `reading`. The writing prompt is required even when `writing.done` is true.
 */
const path = v.object({
  parts: onlyKnown(['listen', 'read', 'answer', 'reading', 'writing']),
  reading: readingViewResponse,
  writing: v.object({
    done: v.boolean(),
    prompt: wireRecord({
      id: text,
      prompt: text,
      hint: textOrNull,
      min_sentences: wholeNumber(),
      max_sentences: wholeNumber(),
      max_chars: wholeNumber(),
    }),
  }),
});
export type PlacementPath = v.InferOutput<typeof path>;
export type PlacementPart = PlacementPath['parts'][number];

/**
 * Takes `path` out of the flat answer, so that `form` is the same record the shorter call gives.
 * Only an absent `path` turns into null; a null sent by the gateway is refused.
 */
export const placementFormFourResponse = v.pipe(
  wireRecord({ ...formEntries, path: maybeAbsent(path) }),
  v.transform(({ path = null, ...form }): { form: PlacementForm; path: PlacementPath | null } => ({ form, path })),
);

/**
 * The fallbacks make an answer without run details read as a first, full result that is already in
 * force.
 */
const outcomeEntries = {
  run_id: absentAs(text, ''),
  listening: nullableCefr,
  speaking: nullableCefr,
  goals,
  weak_phonemes: v.array(text),
  early_exit: absentAs(v.boolean(), false),
  level: levelOrNull,
  track: orNull(v.picklist(['foundation', 'core'])),
  vocab_est: numberOrNull,
  kind: absentAs(v.picklist(['full', 'retake']), 'full'),
  /** Against the previous result. */
  change: absentAs(v.picklist(['first', 'higher', 'same', 'lower']), 'first'),
  /** False while a retake's result waits for the learner's word. */
  applied: absentAs(v.boolean(), true),
  previous: orNull(
    wireRecord({
      listening: nullableCefr,
      speaking: nullableCefr,
      level: v.nullable(learnerLevel),
      vocab_est: numberOrNull,
      at: nullableText,
    }),
  ),
};
export const placementOutcomeResponse = wireRecord(outcomeEntries);
export type PlacementOutcome = v.InferOutput<typeof placementOutcomeResponse>;

const stage = wireRecord({
  id: text,
  title: text,
  summary: absentAs(text, ''),
  cefr_from: pathCefr,
  cefr_to: pathCefr,
});

/**
 * The `path` member here has nothing to do with the `path` schema above. `stage` is an id, while
 * `path.stage` holds the title and range that belong to a stage.
 */
const fourSkillsEntries = {
  stage: nullableText,
  cefr: v.object({ listening: nullableCefr, speaking: nullableCefr, reading: nullableCefr, writing: nullableCefr }),
  priorities: v.array(text),
  path: absentAs(
    wireRecord({
      stage: orNull(stage),
      priorities: absentAs(v.array(v.object({ id: text, domain: text, title: text })), []),
      writing_graded: orNull(v.picklist(['ai', 'estimate', 'skipped'])),
    }),
    {},
  ),
};

/**
 * Whatever isn't picked out by name lands in `outcome`. A key added to `fourSkillsEntries`
 * therefore has to be named here as well, or it leaks into the outcome.
 */
const outcomeWithFour = v.pipe(
  wireRecord({ ...outcomeEntries, ...fourSkillsEntries }),
  v.transform(({ stage, cefr, priorities, path, ...outcome }) => ({
    outcome,
    four: {
      /** The stage of the learning path to start in. */
      stage,
      cefr,
      priorities,
      stageInfo: path.stage,
      priorityInfo: path.priorities,
      writingGraded: path.writingGraded,
    },
  })),
);
export type FourSkillsOutcome = v.InferOutput<typeof outcomeWithFour>['four'];

const outcomeAlone = v.pipe(
  placementOutcomeResponse,
  v.transform((outcome) => ({ outcome, four: null })),
);

/**
 * The shape both branches below produce. The branch depends on the keys being there, not on their
 * values: `cefr: null` beside a `stage` still selects `outcomeWithFour` and fails, while a `stage`
 * without `cefr` gives `four: null`.
 */
type OutcomeFour = { outcome: PlacementOutcome; four: FourSkillsOutcome | null };

/** A run that tested only listening and speaking has neither a stage nor levels for the four skills. */
export const placementOutcomeFourResponse = v.lazy(
  (answer): v.GenericSchema<unknown, OutcomeFour> =>
    isRecord(answer) && 'cefr' in answer && 'stage' in answer ? outcomeWithFour : outcomeAlone,
);

/**
 * A run in the list may be `skipped`, a kind that `outcomeEntries` doesn't accept.
 */
const runSummaryEntries = {
  id: text,
  at: text,
  kind: v.picklist(['full', 'retake', 'skipped']),
  listening: nullableCefr,
  speaking: nullableCefr,
  early_exit: absentAs(v.boolean(), false),
};

export const placementHistoryResponse = onlyMember('items', v.array(wireRecord(runSummaryEntries)));
export type PlacementRunSummary = v.InferOutput<typeof placementHistoryResponse>[number];

/**
 * Reads the same list as `placementHistoryResponse` with more of each run kept. A missing
 * `applied` counts as false here, but as true in an outcome.
 */
export const placementRunsResponse = onlyMember(
  'items',
  v.array(
    wireRecord({
      ...runSummaryEntries,
      level: levelOrNull,
      vocab_est: numberOrNull,
      test_level: levelOrNull,
      applied: absentAs(v.boolean(), false),
    }),
  ),
);
export type PlacementRun = v.InferOutput<typeof placementRunsResponse>[number];

/** The result in its older form, from before a run could be taken again. */
export const placementResultResponse = v.pipe(
  wireRecord({
    listening: cefr,
    speaking: cefr,
    goals,
    weak_phonemes: v.array(text),
    early_exit: maybeAbsent(v.boolean()),
    level: v.nullish(learnerLevel),
  }),
  v.transform(({ earlyExit, level, ...result }) => ({
    ...result,
    ...(earlyExit && { earlyExit }),
    ...(typeof level === 'number' && { level }),
  })),
);
/**
 * `earlyExit` is there only when true and `level` only when it is a number. The `typeof` test
 * keeps level 0, which a plain truth test would lose.
 */
export type PlacementResult = v.InferOutput<typeof placementResultResponse>;
