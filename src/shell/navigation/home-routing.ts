import { storage } from '@/core/storage';
import { PATH_ROUTES } from './path-routes';

export type TabName = 'today' | 'practice' | 'conversation' | 'me' | 'path' | 'review' | 'progress';

const GOAL_FIRST = 'path.goalFirst';

export const homeHref = (pathEnabled: boolean) => (pathEnabled ? PATH_ROUTES.home : '/today');

export const reminderHref = (pathEnabled: boolean) => (pathEnabled ? PATH_ROUTES.today : '/me/weekly-goal');

const HIDDEN_WITH_PATH: Partial<Record<TabName, TabName>> = { today: 'path', practice: 'path' };
const HIDDEN_WITHOUT_PATH: Partial<Record<TabName, TabName>> = { path: 'today', review: 'today', progress: 'today' };

/** Where a learner goes from a tab that the current set doesn't show; null when it shows it. */
export function replacementTab(tab: TabName, pathEnabled: boolean): TabName | null {
  return (pathEnabled ? HIDDEN_WITH_PATH : HIDDEN_WITHOUT_PATH)[tab] ?? null;
}

/** After onboarding the goal of the path opens first, once. */
export const markGoalFirst = () => storage.set(GOAL_FIRST, true);
export const peekGoalFirst = () => storage.getBoolean(GOAL_FIRST) ?? false;
export function takeGoalFirst(): boolean {
  const wanted = peekGoalFirst();
  if (wanted) storage.remove(GOAL_FIRST);
  return wanted;
}
