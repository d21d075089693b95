import { isSameAnswer } from '@/core/same-answer';
import { storage } from '@/core/storage';
import { getTarget } from '@/core/target';
import { declaredBandOf, goalQueue, loadExamInfo } from '@/exam';
import { services } from '@/services';
import { logFailure } from '@/services/diagnostics-log';
import { isWorthKeeping } from '@/services/errors';
import type { ExamGoal } from '@/services/http/exam/exam.records';
import type { PathGoal, PathGoalInput } from '@/services/http/path/path.records';
import { currentSession } from '@/shell/session-end';
import { createUnderWay } from '@/shell/under-way';
import { valuesOf } from './goal-rules';

/** Names the language in which an exam may lack what the path's goal says. */
const UNTOLD = 'unsent.examGoal';

async function declaredAs(exam: string, score: PathGoalInput['declaredScore']): Promise<Partial<ExamGoal>> {
  if (score === null) return { startMode: 'now', declaredBand: null };
  const declaredBand = score ? await declaredBandOf(exam, score.value) : null;
  return declaredBand === null ? {} : { startMode: 'band', declaredBand };
}

/**
 * An exam's hub, readiness and week plan go by a goal of the exam's own, yet send a learner to the path's goal to set
 * it. Unless the gateway has carried the path's goal over by itself, this does. `score` is null where it was emptied.
 */
async function tellExam(
  session: number,
  path: PathGoal,
  score: PathGoalInput['declaredScore'] = path.declaredScore ?? undefined,
): Promise<void> {
  const { exam, target, variant, minutes } = valuesOf(path);
  if (session !== currentSession()) return;
  if (exam && target !== null) {
    const { goal } = await services.exam.home(exam);
    const floor = goal?.floor ?? null;
    const next: ExamGoal = {
      startMode: 'now',
      declaredBand: null,
      focusSkill: null,
      ...goal,
      ...(await declaredAs(exam, score)),
      // The path names no test type where there is no choice. The list of exams does; a profile may not exist.
      variant: variant ?? goal?.variant ?? (await loadExamInfo(exam)).variants[0] ?? '',
      targetBand: target,
      floor: floor !== null && floor <= target ? floor : null,
      minutesPerDay: minutes,
    };
    if (session !== currentSession()) return;
    if (!isSameAnswer(next, goal)) await services.exam.saveGoal(exam, next);
  }
  storage.remove(UNTOLD);
}

/** An exam that refuses the goal isn't told again. */
function noteFailure(error: unknown) {
  logFailure('path.examGoal', error);
  if (!isWorthKeeping(error)) storage.remove(UNTOLD);
}

/**
 * Saves the goal of the path and that of its exam. An exam that can't be told now hears of it later, unless the learner
 * is on the way to its hub, which nobody enters without a goal.
 */
export async function saveGoal(input: PathGoalInput, isForHub: boolean): Promise<PathGoal> {
  const session = currentSession();
  storage.set(UNTOLD, getTarget());
  const saved = await services.path.saveGoal(input);
  await tellExam(session, saved, input.declaredScore).catch((error: unknown) => {
    if (isForHub) throw error;
    noteFailure(error);
  });
  return saved;
}

const isUntold = () => storage.getText(UNTOLD) === getTarget();

async function tellIfUntold() {
  const session = currentSession();
  if (isUntold()) await tellExam(session, await services.path.goal());
}

/** The next goal waits for it. On a connection that hangs, one for each visit to the path would add up to minutes. */
const telling = createUnderWay<void>();

/** After a lost connection, or when the app was closed, the exam may still have its old goal. Never fails. */
export async function tellExamAgain(): Promise<void> {
  // Perhaps only for now, because a goal is being saved: its turn comes first.
  if (isUntold()) await telling.join('exam', () => goalQueue.send(tellIfUntold).catch(noteFailure));
}
