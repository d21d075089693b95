/*
 * Checks the rules that turn a path's records into topic states, checkpoints, the topic to open
 * and the trail's shape. Most cases build an overview from wire-like records and pass it to the
 * pure functions, so no screen is rendered.
 */
import { canOpenUnit } from '@/core/can-open-unit';
import type { PathTopic } from '@/services/http/path/path.records';
import { overviewOf, stageOfWire, topicOfWire } from '../testing/records';
import { nodeCenterX, trailPath, walkedCount } from './lane/lane-geometry';
import { laneRows } from './lane/lane-rows';
import { finalCheckpoint, focusTopicId, topicCheckpoint, topicState } from './path-model';

function pathOf(units: (string | object)[], checks: object = {}) {
  const overview = overviewOf({ topics: [topicOfWire('t', units)], checks });
  return { overview, topic: overview.topics[0] as PathTopic };
}

// Either side can ready a checkpoint: a due check while the units are still locked, or finished
// units while the check is still to do. A topic without units is locked, not done.
it.each([
  [[], undefined, 'locked', 'locked'],
  [['locked', 'locked'], 'due', 'locked', 'ready'],
  [['open', 'locked'], 'todo', 'open', 'locked'],
  [['done', 'open', 'locked'], 'passed', 'current', 'passed'],
  [['done', 'done'], 'todo', 'done', 'ready'],
])('calls a topic of %j with the check %s %s, and its checkpoint %s', (units, check, state, checkpoint) => {
  const { overview, topic } = pathOf(units, { topics: check && [{ topic: 't', state: check }] });
  expect([topicState(topic), topicCheckpoint(overview, topic)]).toEqual([state, checkpoint]);
});

// A current unit wins even in a later topic; then comes a topic already begun, then an open one,
// then the first of the list, done or not. The ids are positions, so '2' is the third topic.
it.each([
  [[['open'], ['done', 'open'], ['current']], '2'],
  [[['open'], ['done', 'open']], '1'],
  [[[], ['done'], ['open']], '2'],
  [[[], ['done']], '0'],
  [[], null],
])('opens of the topics %j first %s', (topics, id) => {
  expect(focusTopicId(overviewOf({ topics: topics.map((units, at) => topicOfWire(`${at}`, units)) }).topics)).toBe(id);
});

it('opens a unit that only should wait for another, but none of a later stage and none without blocks', () => {
  const prereq = { state: 'locked', lock: { reason: 'prereq' } };
  const { topic } = pathOf([
    prereq,
    { ...prereq, blocks_total: 0 },
    { ...prereq, lock: { reason: 'stage' } },
    'locked',
  ]);
  expect(topic.units.map(canOpenUnit)).toEqual([true, false, false, false]);
});

// The pass mark is 0.56 of 25, which is 14. In floating point the product lands slightly above 14,
// so plain rounding up would ask for 15; the second row holds it to 14. The third row shows that a
// check passed for another stage doesn't count.
it.each([
  [{ total: 0 }, null, 'locked', 0],
  [{ total: 25, solid: 14 }, null, 'ready', 0],
  [{ total: 25, solid: 13 }, { stage: 'other', state: 'passed' }, 'locked', 1],
  [{ total: 25, solid: 13 }, { stage: 's1', state: 'passed' }, 'passed', 1],
])('ends a stage of %j with the check %j as %s, %d to go', (tally, check, state, left) => {
  const overview = overviewOf({ stages: [stageOfWire({ pass_ratio: 0.56, ...tally })], checks: { stage: check } });
  expect(overview.stages.map((stage) => finalCheckpoint(overview, stage))).toEqual([{ state, left }]);
});

it('draws the trail from node to node, mirrored from right to left', () => {
  // Both control points lie at half height: between y 10 and 90 they are at 50. Coordinates are
  // rounded to one decimal, 10.25 to 10.3, and a single point draws nothing.
  const start = { x: 32, y: 10 };
  expect(trailPath([start])).toBe('');
  expect(trailPath([start, { x: 54, y: 90 }, { x: 10.25, y: 100 }])).toBe(
    'M32 10 C32 50 54 50 54 90 C54 95 10.3 95 10.3 100',
  );
  expect([nodeCenterX(2, 300, true), nodeCenterX(3, 300, false)]).toEqual([224, 54]);
});

it('colours the trail up to the first node that is not done', () => {
  expect([walkedCount(['current', 'done']), walkedCount(['done', 'done'])]).toEqual([0, 2]);
  const { overview, topic } = pathOf(['done', 'done', 'current', 'done']);
  // Rows of other kinds add nothing to the list. The last unit is done but lies beyond the current
  // one, so its piece is not walked.
  const pieces = laneRows(overview, topic).flatMap((row) => (row.kind === 'unit' ? row.isWalked : []));
  expect(pieces).toEqual([true, true, false, false]);
});
