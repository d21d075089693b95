/*
 * Works out how far the learner is through today's plan, and sums the day up once it is over. Each
 * step is judged by the work of its kind: cards still due, a talk held, or blocks passed. The
 * summary draws on the same records as the course pages, so the next unit it names is the one
 * shown there as current.
 */
import { sum } from '@/core/numbers';
import type { PathTodayPlan, PathTodayStep, TodaySummary } from '../../../http/path/path.records';
import { pathSample } from '../sample';
import { currentUnit } from './course-after';
import { hasPassed, hasTalked, minutesBySkill, passedBlocks, type Work } from './work';

function isDone(work: Work, cardsDue: number, { kind, unit, blocks, ref }: PathTodayStep): boolean {
  // A review is judged by what is left, so it counts as done when no card was due to begin with.
  if (kind === 'review') return cardsDue === 0;
  if (kind === 'speak') return hasTalked(work, ref);
  // A step without a unit is never done by this rule, and one with a unit needs all of its blocks
  // passed.
  return unit !== null && blocks.every((id) => hasPassed(work, unit.id, id));
}

function summaryOf(work: Work): TodaySummary {
  // The sample still says 'new' for these skills; having a score is what makes them 'learning', as
  // on the skill map.
  const begun = pathSample().skill_map.micro_skills.filter(({ id, status }) => status === 'new' && work.scores.has(id));
  // Null once each playable unit is done, and then the summary has no next step.
  const unit = currentUnit(work);
  return {
    minutesBySkill: minutesBySkill(work),
    blocksDone: passedBlocks(work).length,
    wordsReviewed: work.words.size,
    microSkillsChanged: begun.map(({ id, title }) => ({ id, title, from: 'new', to: 'learning' })),
    next: unit && { unit: { id: unit.id, title: unit.title }, reason: { code: 'next_in_path', params: {} } },
  };
}

export function dayAfter(work: Work, cardsDue: number, plan: PathTodayPlan): PathTodayPlan {
  // The wrap-up is left out of the test because it depends on the others: counting it would keep
  // the day from ever ending.
  const isOver = plan.steps.every((step) => step.kind === 'wrapup' || isDone(work, cardsDue, step));
  // When the day is over this takes in the wrap-up and its minutes. It holds the plan's own step
  // objects, which the includes below relies on.
  const done = plan.steps.filter((step) => isOver || isDone(work, cardsDue, step));
  return {
    ...plan,
    steps: plan.steps.map((step) => ({
      ...step,
      state: done.includes(step) ? 'done' : step.state,
      reason: step.kind === 'review' ? { ...step.reason, params: { count: cardsDue } } : step.reason,
    })),
    doneMinutes: sum(done.map(({ minutes }) => minutes)),
    summary: isOver ? summaryOf(work) : null,
  };
}
