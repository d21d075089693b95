import { overviewOf, planOf, skillMapOf, topicOfWire, unitOf } from '../testing/records';
import { summarize } from './unit-summary';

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
  expect(summary.micro.map(({ id, blocks }) => `${id}${blocks}`)).toEqual(['c1', 'a1', 'b3']);
  expect(summarize(unitOf([]), map, overviewOf(), planOf([]))).toMatchObject({
    allDone: false,
    score: null,
    next: null,
  });
});

it.each([
  [['open', 'current', 'locked', 'open'], 't3', 't3'],
  [['open', 'current', 'locked', 'open'], 'gone', 't4'],
  [['open', 'current', 'locked'], null, 't1'],
  [['done', 'current', 'locked'], null, 'planned'],
])('goes on from the second of %j, with %s proposed, to %s', (units, proposed, next) => {
  const step = (id: string) => ({ kind: 'unit', id, unit: { id, title: id, topic: '' } });
  const overview = overviewOf({ topics: [topicOfWire('t', units)] });
  const summary = summarize(
    unitOf([], { id: 't2' }, proposed),
    skillMapOf([]),
    overview,
    planOf([step('t2'), step('planned')]),
  );
  expect(summary.next?.unitId).toBe(next);
});
