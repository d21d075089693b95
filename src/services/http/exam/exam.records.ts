import * as v from 'valibot';
import { EXAM_SKILLS } from '../../constants';
import { textIfAny } from '../transport/core.records';
import {
  absentAs,
  absentOrNullAs,
  brokenAs,
  maybeAbsent,
  numberOrNull,
  onlyMember,
  orNull,
  textOrNull,
  wireRecord,
} from '../transport/wire';

export const examSkill = v.picklist(EXAM_SKILLS);
/**
 * Lessons may mix skills, so they take one value more than `examSkill`. Goals, mocks and skill
 * pages keep to the plain list and refuse "mixed".
 */
const practiceSkill = v.picklist([...EXAM_SKILLS, 'mixed']);

export const noUnlessTrue = absentOrNullAs(v.boolean(), false);

/** How often a listening part is played, and who starts it. */
export const listeningPlays = wireRecord({
  plays: v.number(),
  mode: brokenAs(v.picklist(['auto_twice', 'manual']), 'manual'),
});

const examInfo = wireRecord({ id: v.string(), name: v.string(), variants: v.array(v.string()) });
export type ExamInfo = v.InferOutput<typeof examInfo>;

/**
 * Unwraps the list: `{ exams: [...] }` comes out as the bare array.
 */
export const examsResponse = onlyMember('exams', v.array(examInfo));

/**
 * Entries rather than a schema, so that both scales of a profile can spread them and differ in
 * their own `min`, 2 for `scale` and 0 for `score_scale`. A `score_scale` sent as `{}` therefore
 * reads as 0 to 9 in steps of 0.5, the same as in `DEFAULT_EXAM_PROFILE`.
 */
const scaleTop = {
  max: absentAs(v.number(), 9),
  step: absentAs(v.number(), 0.5),
  decimals: absentOrNullAs(v.number(), 1),
  unit: absentOrNullAs(v.string(), 'band'),
};
/**
 * Has no defaults: a scale that is given must bring all three numbers, while either skill may have
 * null instead.
 */
const criterionScale = orNull(wireRecord({ min: v.number(), max: v.number(), step: v.number() }));

/**
 * Optional parts fall back in two ways. `writing` and `speaking` get a usable value, so readers
 * need no check, but `level_names`, `cefr_by_skill`, `criteria_scale` and `listening` become
 * undefined and must be checked before use. A new value of `method` or `scoring` on the wire fails
 * the whole profile until it is added to its picklist here.
 */
const profile = wireRecord({
  skills: v.array(examSkill),
  scale: wireRecord({ min: absentAs(v.number(), 2), ...scaleTop, not_ready_below: numberOrNull }),
  score_scale: wireRecord({ min: absentAs(v.number(), 0), ...scaleTop }),
  target_bands: v.array(v.number()),
  /** Bands, and texts such as "below_2" and "8_plus" for the two open ends. */
  declared_bands: v.array(v.union([v.number(), v.string()])),
  overall: wireRecord({
    method: v.picklist(['mean', 'sum']),
    skills: v.array(examSkill),
    separate: absentOrNullAs(v.array(examSkill), []),
    max: v.number(),
  }),
  variant: orNull(wireRecord({ id: v.string(), level: numberOrNull, pass_mark: numberOrNull })),
  ability: noUnlessTrue,
  writing: absentOrNullAs(wireRecord({ allow_blank: noUnlessTrue }), { allowBlank: false }),
  speaking: absentOrNullAs(
    wireRecord({
      scoring: v.picklist(['per_item', 'criteria', 'rubric']),
      tiers: absentOrNullAs(v.array(v.string()), []),
    }),
    { scoring: 'criteria', tiers: [] },
  ),
  /** By whole band, written as text. */
  level_names: absentOrNullAs(v.record(v.string(), v.string()), undefined),
  /** By skill, then by CEFR level: the lowest and the highest band. */
  cefr_by_skill: absentOrNullAs(
    v.record(v.string(), v.record(v.string(), v.strictTuple([v.number(), v.number()]))),
    undefined,
  ),
  criteria_scale: absentOrNullAs(wireRecord({ writing: criterionScale, speaking: criterionScale }), undefined),
  listening: absentOrNullAs(listeningPlays, undefined),
  disclaimer: textIfAny,
});

/**
 * The answer holds the profile and its variants side by side, and the transform merges them into
 * one flat record. `variants`, the list, then stands next to the profile's own `variant`, which is
 * one entry or null; the two are easily confused.
 */
export const profileResponse = v.pipe(
  wireRecord({
    profile,
    variants: absentOrNullAs(v.array(wireRecord({ id: v.string(), level: numberOrNull })), []),
  }),
  v.transform((answer) => ({ ...answer.profile, variants: answer.variants })),
);
export type ExamProfile = v.InferOutput<typeof profileResponse>;

/** For exams of which the gateway has no profile. */
export const DEFAULT_EXAM_PROFILE: ExamProfile = {
  skills: [...EXAM_SKILLS],
  scale: { min: 2, max: 9, step: 0.5, decimals: 1, unit: 'band', notReadyBelow: null },
  scoreScale: { min: 0, max: 9, step: 0.5, decimals: 1, unit: 'band' },
  targetBands: [2, 2.5, 3, 3.5, 4, 4.5, 5, 5.5, 6, 6.5, 7, 7.5, 8, 8.5],
  declaredBands: ['below_2', 2, 2.5, 3, 3.5, 4, 4.5, 5, 5.5, 6, 6.5, 7, 7.5, '8_plus'],
  overall: { method: 'mean', skills: [...EXAM_SKILLS], separate: [], max: 9 },
  variant: null,
  ability: false,
  writing: { allowBlank: false },
  speaking: { scoring: 'criteria', tiers: [] },
  variants: [],
};

/**
 * `declared_band` takes any number or text, as it isn't checked against the profile's
 * `declared_bands`. `goalBody` has to name the same fields.
 */
export const goalResponse = wireRecord({
  variant: v.string(),
  target_band: v.number(),
  /** The lowest band that each skill must reach. */
  floor: numberOrNull,
  minutes_per_day: v.number(),
  start_mode: v.picklist(['now', 'band', 'test']),
  declared_band: orNull(v.union([v.number(), v.string()])),
  focus_skill: orNull(examSkill),
});
export type ExamGoal = v.InferOutput<typeof goalResponse>;

/**
 * Written out by hand as the inverse of `goalResponse`. A field added to the schema but not here
 * still compiles and is silently left out of what is saved. A null `floor` is sent as null.
 */
export const goalBody = (goal: ExamGoal) => ({
  variant: goal.variant,
  target_band: goal.targetBand,
  floor: goal.floor,
  minutes_per_day: goal.minutesPerDay,
  start_mode: goal.startMode,
  declared_band: goal.declaredBand,
  focus_skill: goal.focusSkill,
});

/**
 * The transform drops groups of keys that have no meaning without their lead value. Without
 * `score`, its `scoreLo` and `scoreHi` go too, even if they were sent. The mark fields stay when
 * there is a `max` or a pass mark: with `max` 120 and no pass mark, `passMark` is there as null,
 * and with neither both keys are gone. The checks compare with undefined and null because a score
 * of 0 is a real score and must stay.
 */
export const bandEstimate = v.pipe(
  wireRecord({
    band: numberOrNull,
    lo: numberOrNull,
    hi: numberOrNull,
    source: orNull(v.picklist(['measured', 'declared'])),
    samples: absentOrNullAs(v.number(), 0),
    /** The true band may be higher: the test had nothing harder to ask. */
    capped: noUnlessTrue,
    /** The true band may be lower. */
    floored: noUnlessTrue,
    cefr: maybeAbsent(v.nullable(v.string())),
    score: absentOrNullAs(v.number(), undefined),
    score_lo: numberOrNull,
    score_hi: numberOrNull,
    max: absentOrNullAs(v.number(), undefined),
    pass_mark: numberOrNull,
    reached_mark: orNull(v.boolean()),
  }),
  v.transform(({ score, scoreLo, scoreHi, max, passMark, reachedMark, ...estimate }) => ({
    ...estimate,
    ...(score !== undefined && { score, scoreLo, scoreHi }),
    ...(max !== undefined && { max }),
    ...((max !== undefined || passMark !== null) && { passMark, reachedMark }),
  })),
);
/**
 * The score, maximum and mark keys are optional here, since the transform may leave them out
 * altogether.
 */
export type BandEstimate = v.InferOutput<typeof bandEstimate>;

/** A type of question that the learner often gets wrong. */
export const weakArea = wireRecord({ id: v.string(), label: v.string(), correct: v.number(), total: v.number() });
export type WeakArea = v.InferOutput<typeof weakArea>;

export const examLessonRef = wireRecord({
  item_id: v.string(),
  skill: practiceSkill,
  title: v.string(),
  minutes: v.number(),
  done: v.boolean(),
  best: numberOrNull,
});
export type ExamLessonRef = v.InferOutput<typeof examLessonRef>;

/**
 * `band` is what the test aims at and `last_band` is what the learner got, null if there is none.
 * Unlike in `mockTest`, the two flags on the last band are required.
 */
const diagnosticTest = wireRecord({
  /** The band that the test is made for. */
  band: v.number(),
  item_id: v.string(),
  title: v.string(),
  hint: textOrNull,
  minutes: v.number(),
  recommended: v.boolean(),
  done: v.boolean(),
  last_attempt_id: textOrNull,
  last_band: numberOrNull,
  last_band_capped: v.boolean(),
  last_band_floored: v.boolean(),
  in_progress: orNull(wireRecord({ attempt_id: v.string(), sections_done: v.number(), sections_total: v.number() })),
});
export type DiagnosticTest = v.InferOutput<typeof diagnosticTest>;

/**
 * `band_range` must have exactly two numbers or be null; a single number fails the answer.
 */
const mockTest = wireRecord({
  item_id: v.string(),
  skills: absentOrNullAs(v.array(examSkill), undefined),
  title: v.string(),
  band_range: orNull(v.strictTuple([v.number(), v.number()])),
  minutes: v.number(),
  last_attempt_id: textOrNull,
  last_band: numberOrNull,
  last_band_capped: noUnlessTrue,
  last_band_floored: noUnlessTrue,
});

export const attemptKind = v.picklist(['lesson', 'diagnostic', 'mock']);

/**
 * `goal`, `today` and `open_attempt` may be null, but their keys must be there, since `v.nullable`
 * doesn't accept a missing key. `diagnostics` may be missing and then reads as an empty list,
 * whereas `mocks` and `weak` may not. One bad entry in a list fails the whole home page.
 */
export const homeResponse = wireRecord({
  /** Null until the learner has set one. */
  goal: v.nullable(goalResponse),
  bands: wireRecord({
    overall: bandEstimate,
    listening: bandEstimate,
    reading: bandEstimate,
    writing: bandEstimate,
    speaking: bandEstimate,
  }),
  today: v.nullable(examLessonRef),
  diagnostic: wireRecord({ item_id: textOrNull, last_attempt_id: textOrNull, done: v.boolean() }),
  diagnostics: absentOrNullAs(v.array(diagnosticTest), []),
  mocks: v.array(mockTest),
  weak: v.array(weakArea),
  open_attempt: v.nullable(wireRecord({ id: v.string(), kind: attemptKind, title: v.string() })),
});
export type ExamHome = v.InferOutput<typeof homeResponse>;

export const skillResponse = wireRecord({
  skill: examSkill,
  band: bandEstimate,
  lessons: v.array(examLessonRef),
  weak: v.array(weakArea),
});
export type ExamSkillPage = v.InferOutput<typeof skillResponse>;

/**
 * `teach` is required, so a lesson without it is refused rather than shown empty.
 */
export const lessonResponse = wireRecord({
  item_id: v.string(),
  skill: practiceSkill,
  title: v.string(),
  minutes: v.number(),
  teach: v.array(wireRecord({ title: v.string(), body: v.string() })),
});
export type ExamLesson = v.InferOutput<typeof lessonResponse>;
