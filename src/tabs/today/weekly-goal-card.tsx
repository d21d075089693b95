import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { formatAmount } from '@/core/formatters';
import { useAsync, useRefreshOnFocus } from '@/core/use-async';
import { services } from '@/services';
import type { WeeklyGoal } from '@/services/http/account/profile.records';
import { syncWeeklyReminders } from '@/shell/reminders/weekly-reminders';
import { GoalRing } from '@/ui';
import { LinkRow } from '../links';

export function WeeklyGoalCard() {
  const { t, i18n } = useTranslation();
  const load = useAsync(() => services.profile.weeklyGoal());
  useRefreshOnFocus(load.refresh);
  // Like the plan around it, the card outlasts a failed load: the lessons below would jump under the finger.
  const [goal, setGoal] = useState<WeeklyGoal | null>(null);
  if (load.status === 'ready' && load.data !== goal) setGoal(load.data);
  useEffect(() => {
    if (goal) void syncWeeklyReminders(goal);
  }, [goal]);
  if (!goal) return null;

  const { minutes, doneMinutes, streakWeeks } = goal;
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
