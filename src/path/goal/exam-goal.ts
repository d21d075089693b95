import { goalTurns, loadExamInfo } from '@/exam';
import { services } from '@/services';
import { currentSession } from '@/shell/session-end';
import type { GoalValues } from './goal-rules';

/**
 * An exam's hub, readiness and week plan go by a goal of the exam's own, yet send a learner to the path's goal to set
 * it. Unless the gateway has carried the path's goal over by itself, this does.
 */
export async function carryOverToExam({ exam, target, variant, minutes }: GoalValues): Promise<void> {
  if (!exam || target === null) return;
  await goalTurns.send(async () => {
    const session = currentSession();
    const { goal } = await services.exam.home(exam);
    if (goal?.targetBand === target && goal.minutesPerDay === minutes && (!variant || goal.variant === variant)) return;
    // The path names no test type where there is no choice. The list of exams does; a profile may not exist.
    const testType = variant ?? goal?.variant ?? (await loadExamInfo(exam)).variants[0] ?? '';
    if (session !== currentSession()) return;
    const floor = goal?.floor ?? null;
    await services.exam.saveGoal(exam, {
      startMode: 'now',
      declaredBand: null,
      focusSkill: null,
      ...goal,
      variant: testType,
      targetBand: target,
      floor: floor !== null && floor <= target ? floor : null,
      minutesPerDay: minutes,
    });
  });
}
