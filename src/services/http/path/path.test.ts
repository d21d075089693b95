/*
 * Checks the path service in two ways. The table for `testCalls` follows whole calls, from the
 * arguments through the request to the record or the failure code. The two groups after it parse
 * hand-made answers with the schemas directly, to cover what these add or replace: the closing
 * step of a day, a faulty exam lesson, the entry of a stage and the defaults for absent fields.
 */
import * as v from 'valibot';
import { testCalls } from '../testing';
import { createHttpPath } from './path';
import { goalResponse, overviewResponse, stageResponse, todayResponse } from './path.records';

/**
 * The least that the goal schema accepts. `exam` may be null but must be there.
 */
const goal = { exam: null, minutes: 15, default_minutes: 20 };
/**
 * What `goal` reads as, with each absent field at its default. `stageChange` isn't listed, because
 * its schema uses `maybeAbsent` and so tells an absent field from null.
 */
const goalRead = {
  exam: null,
  minutes: 15,
  defaultMinutes: 20,
  exams: [],
  options: [],
  goal: null,
  goals: [],
  targetScore: null,
  scoreOptions: [],
  declaredScore: null,
  examScores: {},
  variant: null,
  examVariants: {},
};
/**
 * Leaves out the optional fields of the unit and its block, so that the record below has to show
 * their defaults.
 */
const unit = {
  unit: { id: 'u1', title: 'Tea', topic: { id: 't1', title: 'Food' }, stage: 's1', tier: 0, state: 'locked' },
  blocks: [{ id: 'b1', kind: 'quiz', minutes: 2, grading: 'machine', state: 'todo' }],
};

testCalls('path', createHttpPath, [
  {
    name: 'asks whether the path is open',
    call: (path) => path.access(),
    request: { method: 'GET', path: '/v1/path/access' },
    answer: { enabled: true },
    record: { enabled: true },
  },
  {
    name: 'loads a unit',
    // The space in the id goes out as %20. The lock is sent without `params` and is read with an
    // empty map.
    call: (path) => path.unit('u 1'),
    request: { method: 'GET', path: '/v1/path/units/u%201' },
    answer: { ...unit, unit: { ...unit.unit, lock: { reason: 'stage' } } },
    record: {
      unit: { ...unit.unit, lock: { reason: 'stage', params: {} } },
      exam: null,
      blocks: [
        {
          id: 'b1',
          kind: 'quiz',
          title: null,
          minutes: 2,
          skill: null,
          grading: 'machine',
          microSkills: [],
          state: 'todo',
          score: null,
          layered: false,
          optional: false,
        },
      ],
      next: null,
    },
  },
  {
    name: 'loads the goal',
    call: (path) => path.goal(),
    request: { method: 'GET', path: '/v1/path/goal' },
    answer: goal,
    record: goalRead,
  },
  {
    name: 'saves a goal and sends only what was chosen',
    // `goalBody` turns a false `confirmStage` into undefined, which JSON leaves out, as it does
    // the members that weren't given. The null of `exam` is a value and goes out.
    call: (path) => path.saveGoal({ exam: null, minutes: 15, confirmStage: false }),
    request: { method: 'PUT', path: '/v1/path/goal', body: { exam: null, minutes: 15 } },
    answer: { ...goal, stage_change: null },
    record: { ...goalRead, stageChange: null },
  },
  {
    name: 'saves a whole goal',
    // `declared_score` is expected with its value alone, as `goalBody` passes `takenAt` on only
    // when it is truthy. The null `goal` is sent, since null clears what the gateway holds.
    call: (path) =>
      path.saveGoal({
        exam: 'x',
        minutes: 30,
        goal: null,
        targetScore: 7,
        declaredScore: { value: 6.5, takenAt: '' },
        confirmStage: true,
        variant: 'general',
      }),
    request: {
      method: 'PUT',
      path: '/v1/path/goal',
      body: {
        exam: 'x',
        minutes: 30,
        goal: null,
        target_score: 7,
        declared_score: { value: 6.5 },
        confirm_stage: true,
        variant: 'general',
      },
    },
    answer: { ...goal, stage_change: { from: 's1', to: 's2' }, exam_scores: { x: [6, 7] } },
    record: { ...goalRead, stageChange: { from: 's1', to: 's2' }, examScores: { x: [6, 7] } },
  },
  {
    name: 'clears a declared score',
    // Covers two rules at once: the null goes out as it is instead of becoming an object, and an
    // answer without `exam` is refused even though null would do.
    call: (path) => path.saveGoal({ exam: 'x', minutes: 30, declaredScore: null }),
    request: { method: 'PUT', path: '/v1/path/goal', body: { exam: 'x', minutes: 30, declared_score: null } },
    answer: { minutes: 15, default_minutes: 20 },
    fails: 'bad_response',
  },
  {
    name: 'asks nothing for an id that would lead to another address',
    // As a path segment, ".." would climb to the parent address, so the call has to fail with no
    // request made.
    call: (path) => path.unit('..'),
    fails: 'not_found',
  },
]);

describe("today's plan", () => {
  // `params` is left out of the reason on purpose; the schema fills in {}.
  const step = (id: string, state: string, kind = 'unit') => ({
    id,
    kind,
    minutes: 5,
    state,
    reason: { code: 'next_in_path' },
  });
  const plan = (steps: object[], more = {}) =>
    v.parse(todayResponse, { target: 'en', minutes: 15, done_minutes: 0, steps, ...more });

  // The second row has its look back first: it is found by kind at any position, and the order
  // stays as planned. In the last two rows the added step is done only if all the others are.
  it.each([
    ['nothing to an empty day', [], []],
    ['nothing when it was planned', [step('w', 'todo', 'wrapup'), step('a', 'done')], ['w todo', 'a done']],
    ['an open look back', [step('a', 'done'), step('b', 'todo')], ['a done', 'b todo', 'wrapup todo']],
    ['a done look back', [step('a', 'done')], ['a done', 'wrapup done']],
  ])('adds %s', (_what, steps, read) => {
    expect(plan(steps).steps.map(({ id, state }) => `${id} ${state}`)).toEqual(read);
  });

  // A lesson that passes the schema. The rows below spoil one field each.
  const lesson = {
    exam: 'x',
    item_id: 'i1',
    skill: 'reading',
    title: 'Maps',
    minutes: 9,
    reason: { code: 'focus', params: {} },
  };
  // `brokenAs` turns a lesson that fails its schema into null, so the fault doesn't spread to the
  // whole plan.
  it.each([
    ['keeps a sound exam lesson', lesson, 'i1'],
    ['drops one of an unknown skill', { ...lesson, skill: 'grammar' }, undefined],
    ['drops one without an id', { ...lesson, item_id: undefined }, undefined],
  ])('%s and the rest of the plan', (_what, exam_lesson, itemId) => {
    const read = plan([step('a', 'todo')], { exam_lesson });
    // A dropped lesson is null, and the optional chaining makes that undefined, as the table
    // expects.
    expect(read.examLesson?.itemId).toBe(itemId);
    // Two steps from one: the planned step and the look back added to it.
    expect(read.steps).toHaveLength(2);
  });
});

describe('the map', () => {
  // Has no `entry`, `exam_branch` or `summary`, so the tests can add what they are about. C2 is
  // accepted because `pathCefr` adds it to the shared levels.
  const stage = {
    id: 's1',
    order: 1,
    title: 'One',
    cefr_from: 'A1',
    cefr_to: 'C2',
    state: 'current',
    solid: 1,
    total: 4,
    pass_ratio: 0.5,
  };
  const overview = { target: 'en', stage: 's1', stages: [stage], topics: [], session_minutes: 15 };

  it('reads stages by how they are entered, and no checks when none were sent', () => {
    // Three ways to an entry: the usual one for units, the closed one that `exam_branch` brings,
    // and one that was sent, which wins over both.
    const read = v.parse(overviewResponse, {
      ...overview,
      stages: [stage, { ...stage, exam_branch: true }, { ...stage, entry: { kind: 'exam', available: true } }],
    });
    expect(read.stages.map(({ entry }) => entry)).toEqual([
      { kind: 'units', available: true, reason: null },
      { kind: 'exam', available: false, reason: 'exam_closed' },
      { kind: 'exam', available: true, reason: null },
    ]);
    // Absent checks are read as {} and then filled by their own schema, so readers find a list and
    // two nulls, not undefined.
    expect(read).toMatchObject({ streakDays: 0, checks: { topics: [], stage: null, periodic: null } });
  });

  it('refuses a level in lower case', () => {
    // Levels are matched exactly, and one bad stage fails the whole overview.
    const stages = [{ ...stage, cefr_from: 'a1' }];
    expect(v.safeParse(overviewResponse, { ...overview, stages }).success).toBe(false);
  });

  it('reads a stage page of which only the head was sent', () => {
    // Only the head is picked: on a stage page `solid`, `total` and `pass_ratio` stand beside the
    // stage, not in it, and read as 0 when absent.
    const { id, title, cefr_from, cefr_to, state } = stage;
    const read = v.parse(stageResponse, {
      stage: { id, title, cefr_from, cefr_to, state },
      entry: { kind: 'units', available: true },
      score: { value: 6, lo: 5, hi: 7 },
    });
    // Compares the whole record, so a changed default or a field that is new to the schema shows
    // up here.
    expect(read).toEqual({
      stage: { id, title, summary: '', cefrFrom: 'A1', cefrTo: 'C2', examBranch: false, state },
      entry: { kind: 'units', available: true, reason: null },
      solid: 0,
      total: 0,
      passRatio: 0,
      topics: [],
      missing: [],
      examLessons: [],
      exam: null,
      score: { value: 6, lo: 5, hi: 7, notReady: false },
      targetScore: null,
      weeksLeft: null,
      step: null,
      lessons: [],
      diagnostic: null,
      mocks: [],
      openAttempt: null,
    });
  });

  it('keeps the scores of any exam id', () => {
    // "constructor" is also a name that plain objects inherit. Listing the entries proves that the
    // score is held as a member of the map itself.
    const read = v.parse(goalResponse, { ...goal, exam_scores: { constructor: [7] } });
    expect(Object.entries(read.examScores)).toEqual([['constructor', [7]]]);
  });
});
