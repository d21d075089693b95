/*
 * Works out whether a learner is ready for the exam and keeps a log of real exam scores, both in
 * memory. readinessOf is a plain calculation over a goal and a list of attempts; the service
 * around it waits, then calls goal() and mocks(), so each request sees the state of that moment.
 * The score log lives in the closure of one created service: its score methods share it, and a new
 * service starts with an empty one.
 */
import { EXAM_SKILLS, type ExamSkill } from '../../constants';
import { ServiceError } from '../../errors';
import type { ExamService } from '../../http/exam/exam';
import type { ExamGoal } from '../../http/exam/exam.records';
import type { ExamAttempt } from '../../http/exam/exam-attempt.records';
import type { ExamReadiness, RealScore } from '../../http/exam/exam-planning.records';
import { delay } from '../delay';

const RULE = { requiredMocks: 2, skillGap: 0.5 };
const MAX_REAL_SCORES = 20;

function readinessOf(goal: ExamGoal | null, attempts: readonly ExamAttempt[]): ExamReadiness {
  if (!goal) {
    return {
      ready: false,
      reasons: [{ code: 'no_goal', params: {} }],
      targetBand: null,
      variant: null,
      ...RULE,
      mocks: [],
    };
  }
  const target = goal.targetBand;
  // Filtering before slicing keeps an unfinished attempt, or one without a band, from using up one
  // of the two places. The slice counts on attempts running from oldest to newest; reverse then
  // puts the newest first.
  const recent = attempts
    .filter(({ status, result }) => status === 'finished' && typeof result?.overall.band === 'number')
    .slice(-RULE.requiredMocks)
    .reverse();
  // Infinity while there is no band, which is below no target.
  const lowest = (skill?: ExamSkill) =>
    Math.min(...recent.flatMap(({ result }) => (skill ? result?.skills[skill] : result?.overall)?.band ?? []));

  const reasons: ExamReadiness['reasons'] = [];
  if (recent.length < RULE.requiredMocks) {
    reasons.push({ code: 'not_enough_mocks', params: { have: recent.length, need: RULE.requiredMocks } });
  }
  // The lowest of the recent mocks decides, not their mean: bands 7 and 6 against a target of 6.5
  // give overall_below with band 6.
  if (lowest() < target) reasons.push({ code: 'overall_below', params: { band: lowest(), target, capped: 0 } });
  // A target of 6.5 puts the floor for each skill at 6, so a lowest band of 6 passes and 5.5 is
  // reported.
  const min = target - RULE.skillGap;
  for (const skill of EXAM_SKILLS) {
    if (lowest(skill) < min) reasons.push({ code: 'skill_below', params: { skill, band: lowest(skill), min, target } });
  }

  const mocks = recent.map(({ id, itemId, result }) => ({
    attemptId: id,
    itemId,
    finishedAt: null,
    overall: result?.overall.band ?? null,
    skills: Object.fromEntries(EXAM_SKILLS.map((skill) => [skill, result?.skills[skill]?.band ?? null])),
  }));
  return { ready: reasons.length === 0, reasons, targetBand: target, variant: goal.variant, ...RULE, mocks };
}

type ReadinessOptions = {
  latencyMs: number;
  goal: () => ExamGoal | null;
  mocks: () => readonly ExamAttempt[];
  variants: () => string[];
};

export function createMockExamReadiness({
  latencyMs,
  goal,
  mocks,
  variants,
}: ReadinessOptions): Pick<ExamService, 'readiness' | 'realScores' | 'addRealScore' | 'removeRealScore'> {
  const log = new Map<string, RealScore>();
  let counter = 0;

  return {
    async readiness() {
      await delay(latencyMs);
      return readinessOf(goal(), mocks());
    },
    async realScores() {
      await delay(latencyMs);
      // Newest first, provided that takenOn is written so that text order is date order, as in
      // year-month-day.
      const scores = [...log.values()].sort((a, b) => b.takenOn.localeCompare(a.takenOn));
      const scale = { min: 0, max: 9, step: 0.5 };
      return { scores, scale, skills: [...EXAM_SKILLS], variants: variants(), max: MAX_REAL_SCORES };
    },
    async addRealScore(_exam, score) {
      await delay(latencyMs);
      if (log.size >= MAX_REAL_SCORES) {
        throw new ServiceError('validation_error', undefined, { reason: 'too_many', max: MAX_REAL_SCORES });
      }
      if (Object.keys(score.bands).length === 0 && score.overall === null) {
        throw new ServiceError('validation_error', undefined, { reason: 'empty_scores' });
      }
      // The counter never goes down, so an id is not given out twice after a removal, as one taken
      // from log.size could be.
      counter += 1;
      const stored = { ...score, id: `real-${counter}` };
      log.set(stored.id, stored);
      return stored;
    },
    async removeRealScore(_exam, id) {
      await delay(latencyMs);
      if (!log.delete(id)) throw new ServiceError('not_found');
    },
  };
}
