/*
 * Builds the detail of one stage from the shared path sample and checks it against the response
 * schema. The stage's own figures come first, then its topics with their units counted, and last
 * either the exam data or a list of exam lessons.
 */
import * as v from 'valibot';
import { ServiceError } from '../../errors';
import { type StageDetail, stageResponse } from '../../http/path/path.records';
import { itemOf } from '../exam/data/items';
import { pathSample } from './sample';

/**
 * Skill and minutes come from the exam item, so a lesson can't disagree with the item it opens.
 */
function lesson(itemId: string, title: string, state: 'todo' | 'done') {
  const { skill, minutes } = itemOf(itemId);
  return { id: `mock.${itemId}`, skill, title, minutes, state };
}

const CORE_LESSONS = [
  lesson('l.01', 'Forms and numbers', 'done'),
  lesson('r.01', 'True, False, Not Given', 'todo'),
  lesson('w.01', 'Describe a chart', 'todo'),
  lesson('s.01', 'The long turn', 'todo'),
];

/**
 * Spread last into an exam stage, so its `entry` and `weeks_left` replace those of the sample
 * stage.
 */
const EXAM_STAGE = {
  entry: { kind: 'exam', available: true, reason: null },
  score: { value: 5, lo: 4.5, hi: 5.5, not_ready: false },
  target_score: 6.5,
  weeks_left: 46,
  step: { id: 'mock.step', from: 5, to: 5.5 },
  lessons: [
    lesson('l.02', 'Label a map', 'done'),
    lesson('w.02', 'Describe a map', 'todo'),
    lesson('r.02', 'Label a diagram', 'todo'),
  ],
  diagnostic: { item_id: 'mock.diag', done: true },
  mocks: [{ item_id: 'mock.mock.01', title: 'Full mock test 1', minutes: itemOf('mock.01').minutes, last_score: null }],
  open_attempt: null,
};

export function mockStage(stageId: string): StageDetail {
  const { overview, missing } = pathSample();
  const { stages, topics, exam } = overview;
  const stage = stages.find(({ id }) => id === stageId);
  if (!stage) throw new ServiceError('not_found');
  const { entry, solid, total, pass_ratio, weeks_left } = stage;
  // `missing` is cut to what the stage still lacks: 17 solid of 20 leaves at most three. The floor
  // of 0 matters because a negative end would make slice count from the back. Core lessons go only
  // to the stage of order 2.
  return v.parse(stageResponse, {
    stage,
    entry,
    solid,
    total,
    pass_ratio,
    weeks_left,
    exam,
    topics: topics
      .filter((topic) => topic.stage === stageId)
      .map(({ id, title, units }) => ({
        id,
        title,
        units_done: units.filter(({ state }) => state === 'done').length,
        units_total: units.length,
      })),
    missing: missing.slice(0, Math.max(0, total - solid)),
    ...(stage.exam_branch ? EXAM_STAGE : { exam_lessons: stage.order === 2 ? CORE_LESSONS : [] }),
  });
}
