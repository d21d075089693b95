/*
 * Gives each goal its icon; the `Record` type makes a goal without one a compile error.
 */
import type { Goal } from '@/core/storage';
import type { IconName } from '@/ui/icon';

export const GOAL_ICONS: Record<Goal, IconName> = {
  work: 'briefcase',
  study: 'graduation',
  travel: 'send',
  daily: 'chat',
};
