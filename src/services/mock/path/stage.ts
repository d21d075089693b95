import * as v from 'valibot';
import { ServiceError } from '../../errors';
import { type StageDetail, stageResponse } from '../../http/path/path.records';
import { pathSample } from './sample';

// Without their "mock.", the ids of lessons and practice tests are those of the sample exam, which opens them.
const CORE_LESSONS = [
  { id: 'mock.l.01', skill: 'listening', title: 'Forms and numbers', minutes: 12, state: 'done' },
  { id: 'mock.r.01', skill: 'reading', title: 'True, False, Not Given', minutes: 12, state: 'todo' },
  { id: 'mock.w.01', skill: 'writing', title: 'Describe a chart', minutes: 25, state: 'todo' },
  { id: 'mock.s.01', skill: 'speaking', title: 'The long turn', minutes: 8, state: 'todo' },
];

const EXAM_STAGE = {
  entry: { kind: 'exam', available: true, reason: null },
  score: { value: 5, lo: 4.5, hi: 5.5, not_ready: false },
  target_score: 6.5,
  weeks_left: 46,
  step: { id: 'mock.step', from: 5, to: 5.5 },
  lessons: [
    { id: 'mock.l.02', skill: 'listening', title: 'Label a map', minutes: 15, state: 'done' },
    { id: 'mock.w.02', skill: 'writing', title: 'Describe a map', minutes: 30, state: 'todo' },
    { id: 'mock.r.02', skill: 'reading', title: 'Label a diagram', minutes: 15, state: 'todo' },
  ],
  diagnostic: { item_id: 'mock.diag', done: true },
  mocks: [{ item_id: 'mock.mock.01', title: 'Full mock test 1', minutes: 164, last_score: null }],
  open_attempt: null,
};

export function mockStage(stageId: string): StageDetail {
  const { overview, missing } = pathSample();
  const { stages, topics, exam } = overview;
  const stage = stages.find(({ id }) => id === stageId);
  if (!stage) throw new ServiceError('not_found');
  const { entry, solid, total, pass_ratio, weeks_left } = stage;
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
