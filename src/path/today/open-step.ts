/*
 * Opens the screen of a step: tabs through openTab, other places through the router.
 */
import { router } from 'expo-router';
import type { PathTodayStep } from '@/services/http/path/path.records';
import { openTab } from '@/shell/navigation/go-back';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { stepHref } from './today-steps';

const TABS: readonly string[] = [PATH_ROUTES.home, PATH_ROUTES.review, '/conversation'];

export function openStep(step: PathTodayStep) {
  const href = stepHref(step);
  if (href === null) return;
  // Only exact matches are tabs: '/conversation' is one, '/conversation/x' is not.
  if (TABS.includes(href)) openTab(href);
  else router.navigate(href);
}
