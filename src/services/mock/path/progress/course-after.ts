/*
 * Lays a learner's work over the sample's course: overview, topic checks, unit pages, stage page
 * and skill map. Each function takes the work and a page and returns a page with the progress
 * written in, leaving its input unchanged. They share one rule for when a unit is done, so the
 * pages agree with each other, and what the work doesn't touch keeps the sample's value.
 */
import { sum } from '@/core/numbers';
import type { SkillMap } from '../../../http/home/micro-skills.records';
import type {
  PathChecks,
  PathOverview,
  PathUnit,
  PathUnitItem,
  StageDetail,
  StageLesson,
} from '../../../http/path/path.records';
import { pathSample } from '../sample';
import { hasPassed, minutesBySkill, passedBlocks, type Work } from './work';

/**
 * Optional blocks aren't needed. The length check matters because every is true for an empty list,
 * which would make a unit without sample blocks done from the start.
 */
export function isUnitDone(work: Work, unitId: string) {
  const required = Object.values(pathSample().blocks).filter(({ unit, optional }) => unit === unitId && !optional);
  return required.length > 0 && required.every(({ id }) => hasPassed(work, unitId, id));
}

/** The first unit that can be played and isn't done. */
export const currentUnit = (work: Work) =>
  Object.values(pathSample().units).find(({ unit }) => !isUnitDone(work, unit.id))?.unit ?? null;

export function overviewAfter(work: Work, overview: PathOverview): PathOverview {
  const passed = passedBlocks(work);
  const currentId = currentUnit(work)?.id;
  function nodeAfter(unit: PathUnitItem): PathUnitItem {
    // Counted for unfinished units as well, so a unit shows partial progress.
    const blocksDone = passed.filter((block) => block.unit === unit.id).length;
    if (isUnitDone(work, unit.id)) return { ...unit, blocksDone, state: 'done' };
    // The current unit is by definition not done, so this can't clash with the state above.
    return { ...unit, blocksDone, state: unit.id === currentId ? 'current' : unit.state };
  }
  return { ...overview, topics: overview.topics.map((topic) => ({ ...topic, units: topic.units.map(nodeAfter) })) };
}

type TopicCheck = PathChecks['topics'][number];

/** Nobody has finished a topic while it has a unit to play. A check that was begun stays open. */
export function topicCheckAfter(work: Work, check: TopicCheck): TopicCheck {
  // Units of other topics pass the test at once. A topic with no unit to play therefore counts as
  // over, and its check stays due.
  const isOver = Object.values(pathSample().units).every(
    ({ unit }) => unit.topic.id !== check.topic || isUnitDone(work, unit.id),
  );
  return check.state === 'due' && !isOver && !check.attemptId ? { ...check, state: 'todo' } : check;
}

export const unitAfter = (work: Work, { unit, blocks, ...rest }: PathUnit): PathUnit => ({
  ...rest,
  unit: isUnitDone(work, unit.id) ? { ...unit, state: 'done' } : unit,
  blocks: blocks.map((block) => {
    const best = work.blocks.get(`${unit.id}/${block.id}`);
    return best ? { ...block, state: best.passed ? 'done' : 'todo', score: best.score } : block;
  }),
});

/** A stage names the items of the exam with "mock." in front. */
const examItem = (id: string) => id.replace(/^mock\./, '');

export function stageAfter(work: Work, stage: StageDetail): StageDetail {
  const done = Object.values(pathSample().units).filter(({ unit }) => isUnitDone(work, unit.id));
  // Counts units that are both playable and done, so it replaces the sample's figure instead of
  // adding to it.
  const doneIn = (topicId: string) => done.filter(({ unit }) => unit.topic.id === topicId).length;
  // Bands are stored under the plain id: a lesson "mock.x" is looked up as "x". Having any band
  // makes the lesson done, however low.
  const lessonAfter = (lesson: StageLesson): StageLesson =>
    work.examBands.has(examItem(lesson.id)) ? { ...lesson, state: 'done' } : lesson;
  // A mock exam that wasn't taken keeps its earlier score. The ?? lets a band of 0 through, where
  // || would drop it.
  return {
    ...stage,
    topics: stage.topics.map((topic) => ({ ...topic, unitsDone: doneIn(topic.id) })),
    examLessons: stage.examLessons.map(lessonAfter),
    lessons: stage.lessons.map(lessonAfter),
    mocks: stage.mocks.map((mock) => ({
      ...mock,
      lastScore: work.examBands.get(examItem(mock.itemId)) ?? mock.lastScore,
    })),
  };
}

/** One day makes no skill solid, so the stage's figures stay as they are. */
export function skillMapAfter(work: Work, map: SkillMap): SkillMap {
  // Without work the very same map is returned, with its old update time.
  if (work.blocks.size + work.scores.size + work.talks.size === 0) return map;
  const more = minutesBySkill(work);
  // The last week in the list is the current one, and is recognised below by identity.
  const thisWeek = map.minutesWeeks.at(-1);
  return {
    ...map,
    updatedAt: new Date().toISOString(),
    skills: map.skills.map((skill) => ({ ...skill, minutesWeek: skill.minutesWeek + more[skill.id] })),
    minutesWeeks: map.minutesWeeks.map((week) => {
      if (week !== thisWeek) return week;
      // Copied first, because += on the week itself would change the map that was passed in and
      // add the minutes again on the next call.
      const grown = { ...week };
      for (const { id } of map.skills) grown[id] += more[id];
      return grown;
    }),
    microSkills: map.microSkills.map((skill) => {
      const scores = work.scores.get(skill.id);
      if (!scores) return skill;
      // For a skill with 3 attempts at 0.5, two right answers give (0.5 * 4 + 2) / 6, about 0.67.
      // A new skill at 0 with one right answer gets 1 / 2.
      const attempts = skill.attempts + scores.length;
      // One more than were made, so that a first right answer isn't mastery.
      const mastery = (skill.mastery * (skill.attempts + 1) + sum(scores)) / (attempts + 1);
      // Work moves a skill from 'new' to 'learning' and no further.
      return { ...skill, attempts, mastery, status: skill.status === 'new' ? 'learning' : skill.status };
    }),
  };
}
