/*
 * Holds the rules for a day's plan as pure functions: which step comes next, how much is done or
 * left, where a step leads and how it looks. The helpers ask only for the plan fields they read,
 * so bare numbers will do in a test. There are two routings: stepHref handles its own special
 * cases and leaves the rest to stepHrefByKind.
 */
import type { PathSkill } from '@/services/constants';
import type { PathTodayPlan, PathTodayStep } from '@/services/http/path/path.records';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import type { IconName } from '@/ui/icon';

type Steps = Pick<PathTodayPlan, 'steps'>;
type Minutes = Pick<PathTodayPlan, 'minutes' | 'doneMinutes'>;

export const stepsDone = ({ steps }: Steps) => steps.filter(({ state }) => state === 'done').length;

/**
 * Without the check of the length an empty plan would be all done, as 0 equals 0.
 */
export const isAllDone = (plan: Steps) => plan.steps.length > 0 && stepsDone(plan) === plan.steps.length;

/**
 * Unlike nextStep, this can return the wrap-up.
 */
export const firstTodo = ({ steps }: Steps) => steps.find(({ state }) => state === 'todo') ?? null;

/** The next thing to work on, which the wrap-up never is. */
export const nextStep = ({ steps }: Steps) =>
  steps.find(({ state, kind }) => state === 'todo' && kind !== 'wrapup') ?? null;

export const minutesLeft = ({ minutes, doneMinutes }: Minutes) => Math.max(0, Math.round(minutes - doneMinutes));

/**
 * With 0 planned minutes the division would give NaN or Infinity. More than planned stops at 1, so
 * 25 of 20 is 1 and not 1.25.
 */
export const progressOf = ({ minutes, doneMinutes }: Minutes) => (minutes > 0 ? Math.min(1, doneMinutes / minutes) : 0);

/** Where the path's card leads for a step. */
export function stepHrefByKind({ kind, unit, ref }: PathTodayStep) {
  switch (kind) {
    case 'review':
      return PATH_ROUTES.review;
    case 'unit':
      return unit ? PATH_ROUTES.unit(unit.id) : PATH_ROUTES.home;
    case 'speak':
      // The ref becomes a single path segment: 'cafe order' turns into cafe%20order.
      return ref ? (`/conversation/${encodeURIComponent(ref)}` as const) : '/conversation';
    case 'practice':
      return PATH_ROUTES.practice(ref);
    case 'library':
      return ref ? PATH_ROUTES.libraryItem(ref) : PATH_ROUTES.library;
    case 'wrapup':
      return PATH_ROUTES.today;
  }
}

/** Where the session's own screen leads: extra practice within a unit goes straight to its block. */
export function stepHref(step: PathTodayStep) {
  const { id, kind, unit, blocks } = step;
  if (kind === 'wrapup') return null;
  // With no blocks, blocks[0] is undefined and the step opens its unit instead.
  if (kind === 'unit' && id === 'practice' && unit && blocks[0]) return PATH_ROUTES.block(unit.id, blocks[0]);
  return stepHrefByKind(step);
}

type StepLook = { icon: IconName; skill: PathSkill | null };

const LOOKS: Readonly<Record<PathTodayStep['kind'], StepLook>> = {
  review: { icon: 'cards', skill: null },
  unit: { icon: 'graduation', skill: null },
  speak: { icon: 'mic', skill: 'speaking' },
  library: { icon: 'book', skill: 'reading' },
  practice: { icon: 'flag', skill: null },
  wrapup: { icon: 'flag', skill: null },
};

/**
 * The id goes first, or extra practice of kind 'unit' would get the icon of a lesson.
 */
export const stepLook = ({ id, kind }: PathTodayStep): StepLook =>
  id === 'practice' ? { icon: 'wave', skill: null } : LOOKS[kind];
