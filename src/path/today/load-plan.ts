import { services } from '@/services';
import type { PathTodayPlan, PathTodayStep } from '@/services/http/path/path.records';
import { reviewSender } from '@/shell/sender/review-sender';
import { cardsLeft } from '@/vocab';
import { nextStep } from './today-steps';

function withCardsLeft(step: PathTodayStep, left: number): PathTodayStep {
  if (step.kind !== 'review') return step;
  const { params } = step.reason;
  const count = typeof params.count === 'number' ? Math.min(params.count, left) : left;
  const state = left === 0 ? 'done' : step.state;
  return { ...step, state, reason: { ...step.reason, params: { ...params, count } } };
}

/** The wrap-up is the day's summary: once that is there and all else done, it would be proposed for ever. */
function withWrapUp(plan: PathTodayPlan): PathTodayPlan {
  const isOver = plan.summary !== null && nextStep(plan) === null;
  return isOver ? { ...plan, steps: plan.steps.map((step) => ({ ...step, state: 'done' })) } : plan;
}

/** Counts the answers that still wait on the device, or the plan would ask for a review that is done. */
export async function loadPlan(): Promise<PathTodayPlan> {
  await reviewSender.sendFirst();
  const [plan, left] = await Promise.all([services.path.today(), cardsLeft()]);
  return withWrapUp(left ? { ...plan, steps: plan.steps.map((step) => withCardsLeft(step, left.total)) } : plan);
}
