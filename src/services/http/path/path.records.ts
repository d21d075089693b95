import * as v from 'valibot';
import { EXAM_SKILLS } from '../../constants';
import { weekReason } from '../exam/exam-planning.records';
import {
  absentAs,
  amount,
  brokenAs,
  count,
  filledText,
  maybeAbsent,
  numberOrNull,
  orNull,
  ratio,
  textMap,
  textOrNull,
  wholeNumber,
  wireRecord,
} from '../transport/wire';
import {
  blockGrading,
  blockKind,
  microSkillChange,
  params,
  pathCefr,
  pathExam,
  pathSkill,
  reason,
  scaleScore,
} from './path-shared.records';

const named = v.object({ id: filledText, title: v.string() });

export const accessResponse = v.object({ enabled: v.boolean() });
export type PathAccess = v.InferOutput<typeof accessResponse>;

const unitState = v.picklist(['done', 'current', 'open', 'locked']);

/** How a stage is entered: through its units, or through exam lessons. */
const stageEntry = v.object({
  kind: v.picklist(['units', 'exam']),
  available: v.boolean(),
  reason: textOrNull,
});
type StageEntry = v.InferOutput<typeof stageEntry>;

const usualEntry = (examBranch: boolean): StageEntry =>
  examBranch
    ? { kind: 'exam', available: false, reason: 'exam_closed' }
    : { kind: 'units', available: true, reason: null };

const stageHead = {
  id: filledText,
  title: v.string(),
  summary: absentAs(v.string(), ''),
  cefr_from: pathCefr,
  cefr_to: pathCefr,
  exam_branch: absentAs(v.boolean(), false),
  state: v.picklist(['done', 'current', 'ahead']),
};

const stageItem = v.pipe(
  wireRecord({
    ...stageHead,
    order: v.number(),
    solid: count,
    total: count,
    /** The share of solid micro-skills that passes the stage. */
    pass_ratio: ratio,
    scale: orNull(v.object({ from: v.number(), to: v.number() })),
    weeks_left: orNull(amount),
    entry: maybeAbsent(stageEntry),
  }),
  v.transform((stage) => ({ ...stage, entry: stage.entry ?? usualEntry(stage.examBranch) })),
);

/** "prereq": another unit comes first, `params.unit`. "stage": the unit belongs to a later stage. */
const lock = v.object({ reason: v.picklist(['prereq', 'stage']), params: absentAs(params, {}) });

const unitItem = wireRecord({
  id: filledText,
  title: v.string(),
  order: v.number(),
  tier: count,
  state: unitState,
  lock: orNull(lock),
  blocks_done: count,
  blocks_total: count,
  skills: absentAs(v.array(pathSkill), []),
});

const topicItem = v.object({
  id: filledText,
  /** The group of topics that it belongs to. */
  block: v.string(),
  icon: v.string(),
  order: v.number(),
  title: v.string(),
  stage: v.string(),
  units: v.array(unitItem),
});

const checkState = v.picklist(['todo', 'due', 'passed']);

/** Which checks are due; `attemptId` names one that was begun and can be resumed. */
export const pathChecks = wireRecord({
  topics: absentAs(v.array(wireRecord({ topic: filledText, state: checkState, attempt_id: textOrNull })), []),
  stage: orNull(wireRecord({ stage: filledText, state: checkState, attempt_id: textOrNull })),
  periodic: orNull(wireRecord({ due: v.boolean(), due_at: textOrNull, attempt_id: textOrNull })),
});
export type PathChecks = v.InferOutput<typeof pathChecks>;

export const overviewResponse = wireRecord({
  target: v.string(),
  exam: orNull(pathExam),
  stage: filledText,
  stages: v.array(stageItem),
  topics: v.array(topicItem),
  session_minutes: wholeNumber(1),
  streak_days: absentAs(count, 0),
  checks: absentAs(pathChecks, {}),
});
export type PathOverview = v.InferOutput<typeof overviewResponse>;
export type PathStage = PathOverview['stages'][number];
export type PathTopic = PathOverview['topics'][number];
export type PathUnitItem = PathTopic['units'][number];

export const unitResponse = v.object({
  unit: v.object({
    id: filledText,
    title: v.string(),
    topic: v.object({ id: v.string(), title: v.string() }),
    stage: v.string(),
    tier: count,
    state: unitState,
    lock: orNull(lock),
  }),
  exam: orNull(pathExam),
  blocks: v.array(
    wireRecord({
      id: filledText,
      kind: blockKind,
      title: textOrNull,
      minutes: amount,
      skill: orNull(pathSkill),
      grading: blockGrading,
      micro_skills: absentAs(v.array(v.string()), []),
      state: v.picklist(['todo', 'done']),
      score: orNull(ratio),
      /** The block carries questions in the manner of an exam. */
      layered: absentAs(v.boolean(), false),
      optional: absentAs(v.boolean(), false),
    }),
  ),
  /** The unit proposed after this one. */
  next: textOrNull,
});
export type PathUnit = v.InferOutput<typeof unitResponse>;
export type PathUnitBlock = PathUnit['blocks'][number];

const todayStep = v.object({
  id: filledText,
  kind: v.picklist(['review', 'unit', 'speak', 'practice', 'library', 'wrapup']),
  minutes: amount,
  state: v.picklist(['todo', 'done']),
  /** `topic` is the topic's title. */
  unit: orNull(v.object({ id: filledText, title: v.string(), topic: v.string() })),
  blocks: absentAs(v.array(v.string()), []),
  /** What the step opens: a scenario, a micro-skill or a library text, by its kind. */
  ref: textOrNull,
  reason,
});
export type PathTodayStep = v.InferOutput<typeof todayStep>;

const todayExamLesson = wireRecord({
  exam: filledText,
  item_id: filledText,
  skill: v.picklist(EXAM_SKILLS),
  title: v.string(),
  minutes: amount,
  reason: weekReason,
});
export type TodayExamLesson = v.InferOutput<typeof todayExamLesson>;

const minutes = absentAs(amount, 0);

const todaySummary = wireRecord({
  minutes_by_skill: v.object({ listening: minutes, speaking: minutes, reading: minutes, writing: minutes }),
  blocks_done: absentAs(count, 0),
  micro_skills_changed: absentAs(v.array(microSkillChange), []),
  words_reviewed: absentAs(count, 0),
  next: orNull(v.object({ unit: orNull(named), reason })),
});
export type TodaySummary = v.InferOutput<typeof todaySummary>;

/** Every day that has something to do ends with a look back, whether or not the gateway planned one. */
function closedByWrapup(steps: PathTodayStep[]): PathTodayStep[] {
  if (steps.length === 0 || steps.some((step) => step.kind === 'wrapup')) return steps;
  const wrapup: PathTodayStep = {
    id: 'wrapup',
    kind: 'wrapup',
    minutes: 0,
    state: steps.every((step) => step.state === 'done') ? 'done' : 'todo',
    unit: null,
    blocks: [],
    ref: null,
    reason: { code: 'wrapup', params: {} },
  };
  return [...steps, wrapup];
}

export const todayResponse = wireRecord({
  target: v.string(),
  minutes: wholeNumber(1),
  done_minutes: amount,
  steps: v.pipe(v.array(todayStep), v.transform(closedByWrapup)),
  summary: orNull(todaySummary),
  /** An extra: a faulty one must not cost the learner the day's plan. */
  exam_lesson: brokenAs(v.nullable(todayExamLesson), null),
});
export type PathTodayPlan = v.InferOutput<typeof todayResponse>;

const stageLesson = v.object({
  id: filledText,
  skill: pathSkill,
  title: v.string(),
  minutes: amount,
  state: v.picklist(['todo', 'done']),
});

export const stageResponse = wireRecord({
  stage: wireRecord(stageHead),
  entry: stageEntry,
  solid: absentAs(count, 0),
  total: absentAs(count, 0),
  pass_ratio: absentAs(ratio, 0),
  topics: absentAs(
    v.array(wireRecord({ id: filledText, title: v.string(), units_done: count, units_total: count })),
    [],
  ),
  /** Micro-skills that aren't solid yet. */
  missing: absentAs(
    v.array(v.object({ id: filledText, title: v.string(), status: v.picklist(['new', 'learning']) })),
    [],
  ),
  /** Exam lessons beside the units of a regular stage; an exam stage has `lessons`. */
  exam_lessons: absentAs(v.array(stageLesson), []),
  exam: orNull(pathExam),
  score: orNull(scaleScore),
  target_score: numberOrNull,
  weeks_left: orNull(amount),
  /** The next step up on the exam's scale. */
  step: orNull(v.object({ id: filledText, from: v.number(), to: v.number() })),
  lessons: absentAs(v.array(stageLesson), []),
  diagnostic: orNull(wireRecord({ item_id: filledText, done: v.boolean() })),
  mocks: absentAs(
    v.array(wireRecord({ item_id: filledText, title: v.string(), minutes: amount, last_score: numberOrNull })),
    [],
  ),
  open_attempt: orNull(v.object({ id: filledText, kind: v.string(), title: v.string() })),
});
export type StageDetail = v.InferOutput<typeof stageResponse>;
export type StageLesson = v.InferOutput<typeof stageLesson>;

export const goalResponse = wireRecord({
  exam: v.nullable(v.string()),
  minutes: wholeNumber(1),
  default_minutes: wholeNumber(1),
  exams: absentAs(v.array(v.object({ id: filledText, name: filledText })), []),
  options: absentAs(
    v.array(
      v.object({
        minutes: wholeNumber(1),
        /** The fewest and the most weeks to the goal at so many minutes a day. */
        weeks: orNull(v.strictTuple([amount, amount])),
      }),
    ),
    [],
  ),
  goal: textOrNull,
  goals: absentAs(v.array(filledText), []),
  target_score: numberOrNull,
  score_options: absentAs(v.array(v.number()), []),
  declared_score: orNull(wireRecord({ value: v.number(), taken_at: textOrNull })),
  exam_scores: absentAs(textMap(v.array(v.number())), {}),
  /** The save would move the learner to another stage, and waits for a yes. */
  stage_change: maybeAbsent(v.nullable(v.object({ from: filledText, to: filledText }))),
  variant: orNull(filledText),
  exam_variants: absentAs(textMap(v.array(filledText)), {}),
});
export type PathGoal = v.InferOutput<typeof goalResponse>;

/** What isn't given stays as it is at the gateway; null clears it. */
export type PathGoalInput = {
  exam: string | null;
  minutes: number;
  goal?: string | null;
  targetScore?: number | null;
  declaredScore?: { value: number; takenAt?: string | null } | null;
  /** The learner's yes to the change of stage that the first save announced. */
  confirmStage?: boolean;
  variant?: string | null;
};

/** The target scores on offer, by exam. */
export const examScoresOf = (goal: Partial<Pick<PathGoal, 'examScores'>>) => goal.examScores ?? {};
