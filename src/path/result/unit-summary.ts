/*
 * Builds the figures that are told about one unit from its blocks, the skill map, the path
 * overview and today's plan. All four come in as arguments and nothing is fetched or changed here.
 * The required blocks are the base: counts, minutes, score and trained skills come from them, not
 * from optional ones. The next unit is settled before the stage check, because a check is offered
 * only when no unit is left to go on to.
 */
import { canOpenUnit } from '@/core/can-open-unit';
import { sum } from '@/core/numbers';
import type { SkillMap } from '@/services/http/home/micro-skills.records';
import type { PathOverview, PathTodayPlan, PathUnit, PathUnitBlock } from '@/services/http/path/path.records';
import { finalCheckpoint, orderedTopics, stageOf, topicsOfStage } from '../map/path-model';
import { requiredOf } from '../unit/unit-rules';

/**
 * Sort order of the skills, lowest first.
 */
const STATUS_RANK = { solid: 0, learning: 1, new: 2 };

/**
 * Counts how many blocks name each skill, then joins the counts with the map. Skills that the map
 * lacks drop out, so without a map the list is empty.
 */
function trainedSkills(blocks: PathUnitBlock[], map: SkillMap | undefined) {
  const counts = new Map<string, number>();
  for (const id of blocks.flatMap(({ microSkills }) => microSkills)) counts.set(id, (counts.get(id) ?? 0) + 1);
  return [...counts]
    .flatMap(([id, blocks]) => {
      const skill = map?.microSkills.find((entry) => entry.id === id);
      return skill ? { id, title: skill.title, status: skill.status, mastery: skill.mastery, blocks } : [];
    })
    .sort((a, b) => STATUS_RANK[a.status] - STATUS_RANK[b.status] || b.mastery - a.mastery);
}

/**
 * The gateway's proposal, else the next open unit of the path, else one that only today's plan knows. Never one that is
 * done, or can't be begun.
 */
function unitAfter({ unit, next }: PathUnit, overview: PathOverview, today: PathTodayPlan | undefined) {
  const path = orderedTopics(overview.topics).flatMap(({ title, units }) =>
    units.map((entry) => ({ ...entry, topic: title })),
  );
  const place = path.findIndex(({ id }) => id === unit.id);
  // Units after this one come first, then the path from its start: from B in A, B, C, D the order
  // is C, D, A, C, D. The repeats do no harm, as a search stops at its first hit. A unit that
  // isn't on the path has place -1, which gives the whole path.
  const toDo = [...path.slice(place + 1), ...path].filter(
    (entry) => entry.id !== unit.id && entry.state !== 'done' && canOpenUnit(entry),
  );
  const planned = (today?.steps ?? []).flatMap(
    (step) => (step.kind === 'unit' && step.state === 'todo' && step.unit) || [],
  );
  const found =
    toDo.find(({ id }) => id === next) ??
    toDo.find(({ state }) => state !== 'locked') ??
    toDo[0] ??
    planned.find(({ id }) => id !== unit.id && !path.some((entry) => entry.id === id));
  return found ? { unitId: found.id, title: found.title, topic: found.topic } : null;
}

/** What comes once the lessons of the learner's stage are through, while it isn't passed. */
function checkAhead(overview: PathOverview) {
  const stage = stageOf(overview, overview.stage);
  if (!stage || topicsOfStage(overview, stage.id).length === 0) return null;
  const check = finalCheckpoint(overview, stage);
  return check.state === 'passed' ? null : check;
}

/** The figures of a map or a plan that hasn't come are left out. */
export function summarize(
  unit: PathUnit,
  map: SkillMap | undefined,
  overview: PathOverview,
  today: PathTodayPlan | undefined,
) {
  const required = requiredOf(unit.blocks);
  const done = required.filter(({ state }) => state === 'done');
  // A block without a score is left out of the average, while a score of 0 counts: 80, null and
  // 100 give 90.
  const scores = done.flatMap(({ score }) => score ?? []);
  const micro = trainedSkills(required, map);
  // Without required blocks a unit doesn't count as done, though 0 equals 0.
  const allDone = required.length > 0 && done.length === required.length;
  const next = unitAfter(unit, overview, today);
  const reviews = today?.steps.find(({ kind, state }) => kind === 'review' && state === 'todo')?.reason.params.count;
  return {
    allDone,
    blocksDone: done.length,
    blocksTotal: required.length,
    minutes: sum(done.map(({ minutes }) => minutes)),
    score: scores.length > 0 ? sum(scores) / scores.length : null,
    solidCount: map ? micro.filter(({ status }) => status === 'solid').length : null,
    micro,
    next,
    stageCheck: allDone && !next ? checkAhead(overview) : null,
    weakest: map?.microSkills.find(({ id }) => id === map.weakest[0])?.title ?? null,
    reviews: typeof reviews === 'number' ? reviews : 0,
  };
}

export type UnitSummary = ReturnType<typeof summarize>;
