/*
 * Checks what summarize makes of a unit, a skill map, an overview and a plan. The first test
 * covers the figures, the second the choice of the next unit, and the third the stage check when
 * no unit is left. The records come from builders, so a case spells out just the fields that
 * matter to it.
 */
import { overviewOf, planOf, skillMapOf, stageOfWire, topicOfWire, unitOf } from '../testing/records';
import { summarize } from './unit-summary';

// Four blocks are required and three of them done. The score is the mean of 0.5 and 1: the done
// block without a score, the unfinished one with 0.1 and the optional one with 0 don't count.
it('sums up the required blocks and the skills that they train', () => {
  const unit = unitOf([
    { state: 'done', score: 0.5, micro_skills: ['a', 'b', 'unknown'] },
    { state: 'done', score: 1, micro_skills: ['b'] },
    { state: 'done' },
    { score: 0.1, micro_skills: ['b', 'c'] },
    { state: 'done', score: 0, optional: true, micro_skills: ['a'] },
  ]);
  const map = skillMapOf(
    [
      ['a', 'solid', 0.9],
      ['b', 'learning', 0.99],
      ['c', 'solid', 0.95],
    ],
    ['b'],
  );
  const plan = planOf([{ kind: 'review', reason: { code: 'due_reviews', params: { count: 6 } } }]);
  const summary = summarize(unit, map, overviewOf(), plan);
  expect(summary).toMatchObject({
    allDone: false,
    blocksDone: 3,
    blocksTotal: 4,
    minutes: 6,
    score: 0.75,
    solidCount: 2,
    weakest: 'Skill b',
    reviews: 6,
  });
  // Unfinished blocks count for a skill, optional ones don't, so b has 3 and a has 1. The solid
  // skills come first, 0.95 before 0.9, and b last despite its 0.99. The skill that the map lacks
  // is left out.
  expect(summary.micro.map(({ id, blocks }) => `${id}${blocks}`)).toEqual(['c1', 'a1', 'b3']);
  expect(summarize(unitOf([]), map, overviewOf(), planOf([]))).toMatchObject({
    allDone: false,
    score: null,
    next: null,
  });
});

const locked = (reason: string) => ({ state: 'locked', lock: { reason } });
const step = (id: string, state = 'todo') => ({ kind: 'unit', id, state, unit: { id, title: id, topic: '' } });

// The unit just finished with is t2. A unit locked by prereq is taken when it is the proposed one,
// else passed over for an open one, first after t2 and then before it. Done units and those
// without blocks are skipped. In the last row the map offers nothing, and of the plan's steps only
// the last is neither t2 itself, done nor locked.
it.each([
  [['open', 'current', 'locked', 'open'], 't3', 't4'],
  [['open', 'current', locked('prereq'), 'open'], 't3', 't3'],
  [['open', 'current', locked('prereq'), 'open'], 'gone', 't4'],
  [['open', 'current', 'done', locked('stage')], 't3', 't1'],
  [['open', 'current', { state: 'open', blocks_total: 0 }], 't3', 't1'],
  [['done', 'current', locked('prereq')], null, 't3'],
  [['done', 'current', 'locked'], 't1', 'planned'],
])('goes on from the second of %j, with %s proposed, to %s', (units, proposed, next) => {
  const overview = overviewOf({ topics: [topicOfWire('t', units)] });
  const plan = planOf([step('t2'), step('t1'), step('t3'), step('old', 'done'), step('planned')]);
  const summary = summarize(unitOf([], { id: 't2' }, proposed), skillMapOf([]), overview, plan);
  expect(summary.next?.unitId).toBe(next);
});

// t1 is done and t3 waits behind the stage, so neither the plan nor the proposal yields a unit.
// The stage check is then named only if the last lesson is done and the check not yet passed.
it.each([
  ['done', 'todo', { state: 'locked', left: 4 }],
  ['done', 'passed', null],
  ['todo', 'todo', null],
])('with no lesson left, the last one %s and the stage check %s, says that %j is ahead', (state, check, ahead) => {
  const overview = overviewOf({
    stages: [stageOfWire({ total: 5 })],
    topics: [topicOfWire('t', ['done', 'current', locked('stage')])],
    checks: { stage: { stage: 's1', state: check } },
  });
  const summary = summarize(unitOf([{ state }], { id: 't2' }, 't3'), skillMapOf([]), overview, planOf([step('t1')]));
  expect([summary.next, summary.stageCheck]).toEqual([null, ahead]);
});
