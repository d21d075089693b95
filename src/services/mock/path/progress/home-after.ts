/*
 * Brings the today tab and the weekly goal up to date with a learner's work. Steps are first
 * judged one by one, and then the first that isn't done becomes the current one. Minutes spoken
 * are added to the sample's figures for the day, so both functions must be given the untouched
 * sample: passing in an earlier result would count them twice.
 */
import { getTarget } from '@/core/target';
import type { WeeklyGoal } from '../../../http/account/profile.records';
import type { TodayPlan, TodayStep } from '../../../http/home/today.records';
import { DICTATION_ITEMS } from '../../lab/pronunciation-data';
import { VOCAB_WORDS } from '../../vocabulary/data/words';
import { hasTalked, minutesSpoken, type Work } from './work';

/** Both sample weeks stand at their Friday. */
const TODAY_INDEX = 4;

/** A dictation tells no service of its end: whoever has heard its last sentence is through. */
const hasListened = ({ heard }: Work) => heard.has(DICTATION_ITEMS.at(-1)?.text ?? '');

/** The today tab's plan. */
export function planAfter(work: Work, wordsDue: number, plan: TodayPlan): TodayPlan {
  // The worked words mix new ones and reviewed ones; these are the ones from the vocabulary list.
  const learned = VOCAB_WORDS.filter(({ id }) => work.words.has(id)).length;
  const wordsLeft = VOCAB_WORDS.length - learned;
  const minutes = minutesSpoken(work);
  function stepAfter(step: TodayStep): TodayStep {
    if (step.kind === 'review' && wordsDue > 0) return { ...step, status: 'upcoming', count: wordsDue };
    // What isn't on the list of new words was reviewed: 12 words worked on, 5 of them new, give a
    // count of 7.
    if (step.kind === 'review') return { ...step, status: 'done', count: work.words.size - learned };
    // Shows the words still to learn, or, when none is left, how many were learned instead of a 0.
    if (step.kind === 'vocab') return { ...step, status: wordsLeft ? 'upcoming' : 'done', words: wordsLeft || learned };
    const isDone =
      step.kind === 'listening' ? hasListened(work) : step.kind === 'conversation' && hasTalked(work, step.scenarioId);
    if (isDone) return { ...step, status: 'done' };
    // The sample's current step is reset here, so that it can't stand beside the one chosen below.
    return step.status === 'current' ? { ...step, status: 'upcoming' } : step;
  }
  const steps = plan.steps?.map(stepAfter);
  // Undefined when all steps are done or the plan has none, and then no step is marked current.
  const current = steps?.find(({ status }) => status !== 'done');
  // Minutes left stop at 0 when more was spoken than planned, and a plan without that figure stays
  // without it. A finished tier word adds to the sample's count of learned words.
  return {
    ...plan,
    target: getTarget(),
    minutesLeft: plan.minutesLeft && Math.max(0, plan.minutesLeft - minutes),
    week: plan.week.map((day, index) => (index === TODAY_INDEX ? { ...day, minutes: day.minutes + minutes } : day)),
    steps: steps?.map((step) => (step === current ? { ...step, status: 'current' } : step)),
    tierProgress: plan.tierProgress && { ...plan.tierProgress, learned: plan.tierProgress.learned + learned },
  };
}

export function weeklyGoalAfter(work: Work, goal: WeeklyGoal): WeeklyGoal {
  // The same minutes go into the week's total and into today's entry, so the two grow together.
  // The other days stay as they are.
  const minutes = minutesSpoken(work);
  return {
    ...goal,
    doneMinutes: goal.doneMinutes + minutes,
    days: goal.days.map((done, index) => (index === TODAY_INDEX ? done + minutes : done)),
  };
}
