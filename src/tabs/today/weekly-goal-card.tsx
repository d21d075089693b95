/*
 * Shows the weekly goal as a row with a ring that links to its settings, or nothing while it has
 * no goal or no place. A goal that is there at the first render shows at once; a later one waits
 * until the screen is out of sight. Once given, the place is kept for as long as the card is
 * mounted.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { formatAmount } from '@/core/formatters';
import type { WeeklyGoal } from '@/services/http/account/profile.records';
import { GoalRing } from '@/ui';
import { useScreenSeen } from '@/voice/use-screen-seen';
import { LinkRow } from '../links';

export function WeeklyGoalCard({ goal }: { goal: WeeklyGoal | null }) {
  const { t, i18n } = useTranslation();
  const isSeen = useScreenSeen();
  // A card that comes late would push the lessons down, under the finger: it takes its place while nobody looks.
  const [hasPlace, setHasPlace] = useState(goal !== null);
  // Setting state during a render makes React render again at once. The test of `hasPlace` is what
  // keeps this from looping.
  if (goal && !isSeen && !hasPlace) setHasPlace(true);
  if (!goal || !hasPlace) return null;

  const { minutes, doneMinutes, streakWeeks } = goal;
  // Null minutes mean that no goal is set, so the row invites to set one. Otherwise `count` is the
  // goal, not the minutes done, and so the goal decides the plural form.
  const texts =
    minutes === null
      ? { title: t('weeklyGoal.card.noGoal'), caption: t('weeklyGoal.card.set') }
      : {
          title: t('weeklyGoal.card.progress', { done: formatAmount(doneMinutes, i18n.language), count: minutes }),
          caption: streakWeeks > 0 ? t('weeklyGoal.streak', { count: streakWeeks }) : t('weeklyGoal.card.edit'),
        };
  return (
    <LinkRow
      {...texts}
      href="/me/weekly-goal"
      leading={<GoalRing done={doneMinutes} goal={minutes} size={48} stroke={6} />}
    />
  );
}
