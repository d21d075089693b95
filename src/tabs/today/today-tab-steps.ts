/*
 * Turns a day's plan into the steps to show, and a step into its link and its texts. `stepsOf` is
 * the base: it takes the plan's own steps, or builds them from the lessons, and moves the current
 * place past a step that has no link. `withCardsLeft` starts from that list and puts the corrected
 * steps back into a copy of the plan, so `stepsOf` can read its result again. `stepHref` thus has
 * two uses: where a step leads, and whether it may be current at all. Plans and steps are copied,
 * not changed in place.
 */
import type { Href } from 'expo-router';
import type { TFunction } from 'i18next';
import { textOr } from '@/core/i18n/lookup';
import type { VocabTier } from '@/core/target';
import type { TierProgress, TodayLesson, TodayPlan, TodayStep } from '@/services/http/home/today.records';
import { tierName as nameOfTier } from '@/vocab';

function asStep({ kind, status, minutes }: TodayLesson): TodayStep {
  if (kind === 'conversation') {
    return { kind, status, minutes, scenarioId: '', scaffolded: false, vocabSet: null, words: 0 };
  }
  // A lesson names no set, so `stepHref` has nothing to open for a summary made here, and
  // `stepsOf` counts it as done when it is current.
  return kind === 'summary' ? { kind, status, minutes, setId: null } : { kind, status, minutes };
}

/** The steps once `over` is done. If it was the current one, the next that can be opened takes its place. */
function stepsAfter(steps: TodayStep[], over: TodayStep | undefined): TodayStep[] {
  // The search runs from the start of the list, not from `over`. With a current review, an
  // upcoming summary that has no set and an upcoming lab, ending the review makes the lab current
  // and leaves the summary upcoming. When `over` isn't current, `next` is false and no other step
  // moves.
  const next = over?.status === 'current' && steps.find((step) => step.status === 'upcoming' && stepHref(step));
  return steps.map((step) => {
    // Steps are compared by identity, so `over` has to come from this very array: an equal copy
    // would match nothing. When it is undefined, the steps come back as they were.
    if (step === over) return { ...step, status: 'done' };
    return step === next ? { ...step, status: 'current' } : step;
  });
}

/** A step that nothing can open is over when its turn comes. */
export function stepsOf(plan: TodayPlan): TodayStep[] {
  // One pass is enough, because `stepsAfter` picks only a successor that has a link. If there is
  // none, the list ends up with no current step.
  const steps = plan.steps ?? plan.lessons.map(asStep);
  return stepsAfter(
    steps,
    steps.find((step) => step.status === 'current' && !stepHref(step)),
  );
}

/** The plan as the gateway will have it once the answers that wait have arrived. */
export function withCardsLeft(plan: TodayPlan, count: number): TodayPlan {
  // The steps are settled first, since that may already have made the review current, and ending a
  // current review has to pass its place on.
  const steps = stepsOf(plan);
  const review = steps.find(({ kind, status }) => kind === 'review' && status !== 'done');
  // No cards left ends the review even if its turn hasn't come; the current step then keeps its
  // place. A plan without an open review is unaffected.
  if (count === 0) return { ...plan, steps: stepsAfter(steps, review) };
  // The count can only go down: 20 cards in the plan and 12 left give 12, while 5 in the plan and
  // 12 left stay 5. The second test of `kind` lets TypeScript see that the step has a `count`.
  return {
    ...plan,
    steps: steps.map((step) =>
      step === review && step.kind === 'review' ? { ...step, count: Math.min(step.count, count) } : step,
    ),
  };
}

/**
 * Null means that nothing can open the step, and then it can't stay current. There is no default
 * case, so with strict checks a new kind of step doesn't compile until it gets a link here.
 */
export function stepHref(step: TodayStep): Href | null {
  switch (step.kind) {
    case 'review':
      return '/vocab/review';
    case 'vocab':
      // Unlike a summary, a word lesson without a set still has a screen to open, so it isn't
      // passed over.
      return step.setId ? { pathname: '/vocab/card', params: { set: step.setId } } : '/vocab/card';
    case 'lab':
      return '/lab/record';
    case 'listening':
      return '/listening/dictation';
    case 'conversation':
      if (!step.scenarioId) return '/conversation';
      return { pathname: '/conversation/[scenarioId]', params: { scenarioId: step.scenarioId } };
    case 'summary':
      return step.setId ? { pathname: '/vocab/summary', params: { set: step.setId } } : null;
  }
}

export function stepShortTitle(t: TFunction, { kind }: TodayStep): string {
  // Only these two kinds have their titles under `todayV2`; another kind needs one under
  // `today.lesson`.
  return kind === 'review' || kind === 'vocab' ? t(`todayV2.${kind}.title`) : t(`today.lesson.${kind}.title`);
}

export function stepTitle(t: TFunction, step: TodayStep): string {
  if (step.kind === 'vocab' && step.title) return t('todayV2.vocab.titleSet', { set: step.title });
  return stepShortTitle(t, step);
}

export function tierName(t: TFunction, tier: number, progress?: TierProgress | null, tiers?: VocabTier[]): string {
  // `tier` is an index into `tiers`. Until those are there, `progress` can stand in, but only if
  // it speaks of the same tier: for tier 2, progress in tier 2 gives its name, and progress in
  // tier 1 leaves the plain "2".
  const id = tiers?.[tier]?.id ?? (progress?.tier === tier ? progress.id : undefined);
  return id ? nameOfTier(t, id) : String(tier);
}

export function stepSubtitle(t: TFunction, step: TodayStep, plan: TodayPlan, tiers?: VocabTier[]): string {
  const isDone = step.status === 'done';
  const duration = t('todayV2.min', { count: step.minutes });

  if (step.kind === 'review') {
    const { count } = step;
    if (!isDone) return t('todayV2.review.due', { count, duration });
    // The gateway may count the cards that are due: none is after a review, nor on a learner's first day.
    return count > 0 ? t('todayV2.review.done', { count }) : t('todaySession.done');
  }
  if (step.kind === 'vocab') {
    const count = step.words;
    if (isDone) return t('todayV2.vocab.done', { count });
    if (plan.track === 'foundation') return t('todayV2.vocab.subFoundation', { count, duration });
    return t('todayV2.vocab.subCore', { count, duration, tier: tierName(t, step.tier, plan.tierProgress, tiers) });
  }
  // Reviews and word lessons have returned by now. A finished conversation stops here too, so its
  // scenario is named only while it is still to be done.
  if (isDone) return t('today.lessonDone', { count: step.minutes });
  if (step.kind === 'conversation' && step.scenarioId) {
    const scenario = textOr(t, `scenarios.items.${step.scenarioId}.title`, '') || stepShortTitle(t, step);
    // The key is completed below: a scaffolded step with 5 words uses
    // `todayV2.conversation.subScaffoldWords`. Both keys therefore need a twin that ends in
    // `Words`, which a search for the full key won't find in the code.
    const key = step.scaffolded ? 'todayV2.conversation.subScaffold' : 'todayV2.conversation.sub';
    return step.words > 0
      ? t(`${key}Words`, { scenario, duration, count: step.words })
      : t(key, { scenario, duration });
  }
  // A locked conversation gets the ordinary line with its minutes instead of the locked one.
  if (step.kind !== 'conversation' && step.status === 'locked') return t('today.lessonLocked', { count: step.minutes });
  return t('today.lessonMinutes', { title: t(`today.lesson.${step.kind}.sub`), count: step.minutes });
}
