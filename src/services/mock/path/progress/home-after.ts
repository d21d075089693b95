import type { WeeklyGoal } from '../../../http/account/profile.records';
import type { TodayPlan, TodayStep } from '../../../http/home/today.records';
import { VOCAB_WORDS } from '../../vocabulary/data/words';
import { minutesSpoken, type Work } from './work';

/** Both sample weeks stand at their Friday. */
const TODAY_INDEX = 4;

/** The today tab's plan. A dictation tells no service of its end: it is done with the conversation that it leads to. */
export function planAfter(work: Work, plan: TodayPlan): TodayPlan {
  const learned = VOCAB_WORDS.filter(({ id }) => work.words.has(id)).length;
  const minutes = minutesSpoken(work);
  function stepAfter(step: TodayStep): TodayStep {
    if (step.kind === 'vocab' && learned === VOCAB_WORDS.length) return { ...step, status: 'done', words: learned };
    if ((step.kind === 'listening' || step.kind === 'conversation') && work.talks.size > 0) {
      return { ...step, status: 'done' };
    }
    return step;
  }
  const steps = plan.steps?.map(stepAfter);
  const current = steps?.find(({ status }) => status !== 'done');
  return {
    ...plan,
    minutesLeft: plan.minutesLeft && Math.max(0, plan.minutesLeft - minutes),
    week: plan.week.map((day, index) => (index === TODAY_INDEX ? { ...day, minutes: day.minutes + minutes } : day)),
    steps: steps?.map((step) => (step === current ? { ...step, status: 'current' } : step)),
    tierProgress: plan.tierProgress && { ...plan.tierProgress, learned: plan.tierProgress.learned + learned },
  };
}

export function weeklyGoalAfter(work: Work, goal: WeeklyGoal): WeeklyGoal {
  const minutes = minutesSpoken(work);
  return {
    ...goal,
    doneMinutes: goal.doneMinutes + minutes,
    days: goal.days.map((done, index) => (index === TODAY_INDEX ? done + minutes : done)),
  };
}
