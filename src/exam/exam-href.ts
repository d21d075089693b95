/*
 * Builds the path and params that lead from one exam screen to another, and picks the screen that
 * follows a finished attempt. Params are all strings, so numbers are written out and a missing one
 * becomes an empty string.
 */
import type { ExamSkill } from '@/services/constants';
import type { ExamAttempt } from '@/services/http/exam/exam-attempt.records';

const href = <Path extends string, Params extends Record<string, string>>(pathname: Path, params: Params) => ({
  pathname,
  params,
});
/**
 * Tests for null, not for falsy, so a 0 is still passed on as '0'.
 */
const textOf = (value: number | null) => (value === null ? '' : String(value));

/** The links between the exam screens. */
export const examHref = {
  hub: (exam: string) => href('/exam', { exam }),
  goal: (exam: string) => href('/exam/goal', { exam }),
  /** The exam's own goal screen, also while the learning path is on. */
  ownGoal: (exam: string) => href('/exam/goal', { exam, own: '1' }),
  // A target of 6.5 without a floor gives target '6.5' and floor ''.
  start: (exam: string, goal: { variant: string; target: number; floor: number | null }) =>
    href('/exam/start', { exam, variant: goal.variant, target: String(goal.target), floor: textOf(goal.floor) }),
  level: (exam: string) => href('/exam/level', { exam }),
  skill: (exam: string, skill: ExamSkill) => href('/exam/skill', { exam, skill }),
  lesson: (exam: string, item: string) => href('/exam/lesson', { exam, item }),
  pretest: (exam: string, item: string, title: string, minutes: number | null) =>
    href('/exam/pretest', { exam, item, title, minutes: textOf(minutes) }),
  attempt: (exam: string, id: string) => href('/exam/attempt', { exam, id }),
  result: (exam: string, id: string) => href('/exam/result', { exam, id }),
  review: (exam: string, id: string, section: string) => href('/exam/review', { exam, id, section }),
  realScore: (exam: string) => href('/exam/real-score', { exam }),
};

/** Where a finished attempt leads: a lesson to its answers, a test to its result. */
export function finishedHref(exam: string, { id, kind, sections: [first] }: ExamAttempt) {
  // The review screen needs a section key. A lesson without sections has none, so it goes to the
  // result as a test does.
  return kind === 'lesson' && first ? examHref.review(exam, id, first.key) : examHref.result(exam, id);
}
