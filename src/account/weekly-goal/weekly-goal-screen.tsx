import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useRemoteConfig } from '@/core/remote-config';
import { useStored } from '@/core/storage';
import { useAsync } from '@/core/use-async';
import { services } from '@/services';
import { logFailure } from '@/services/diagnostics-log';
import type { WeeklyGoal } from '@/services/http/account/profile.records';
import { useStillHere } from '@/shell/navigation/still-here';
import { getPref, setPref, syncWeeklyReminders } from '@/shell/reminders/weekly-reminders';
import { currentSession } from '@/shell/session-end';
import { Banner, DataPending, Screen, Text, WaitBlock } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { OptionChips } from '../option-chips';
import { Group, SwitchRow } from '../rows';
import { SettingsHeader } from '../settings-header';
import { Progress, Streak } from './progress';

const GOAL_OPTIONS = [30, 60, 90, 120];

export function WeeklyGoalScreen() {
  const { t } = useTranslation();
  useGuide('weeklyGoal');
  const goal = useAsync(() => services.profile.weeklyGoal());
  return (
    <Screen spacing={20}>
      <SettingsHeader title={t('weeklyGoal.title')} />
      {goal.status === 'loading' && <WaitBlock layout="cards" label={t('weeklyGoal.loading')} />}
      {goal.status === 'error' && <DataPending load={goal} failedText={t('weeklyGoal.failed')} />}
      {goal.status === 'ready' && <Goal loaded={goal.data} />}
    </Screen>
  );
}

function Goal({ loaded }: { loaded: WeeklyGoal }) {
  const { t } = useTranslation();
  const { goal, status, pick } = useGoalChoice(loaded);
  const options = [
    ...GOAL_OPTIONS.map((count) => ({
      value: count,
      text: t('weeklyGoal.option', { count }),
      spoken: t('units.minutes', { count }),
    })),
    { value: null, text: t('weeklyGoal.none') },
  ];
  return (
    <>
      <Progress goal={goal} />
      {goal.minutes !== null && goal.streakWeeks > 0 && <Streak weeks={goal.streakWeeks} />}
      <View style={styles.choice}>
        <Text weight="bold" accessibilityRole="header">
          {t('weeklyGoal.pickTitle')}
        </Text>
        <OptionChips
          label={t('weeklyGoal.pickTitle')}
          options={options}
          value={goal.minutes}
          disabled={status === 'saving'}
          onPick={(minutes) => void pick(minutes)}
        />
        <Text variant="caption" tone="muted">
          {t('weeklyGoal.countsNote')}
        </Text>
        {status === 'failed' && <Banner variant="warn" message={t('weeklyGoal.saveFailed')} />}
      </View>
      <Reminders goal={goal} />
      <Text variant="caption" tone="muted">
        {t('weeklyGoal.rules')}
      </Text>
    </>
  );
}

/** The goal as it is shown: a pick counts at once, and is taken back if it can't be saved. */
function useGoalChoice(loaded: WeeklyGoal) {
  const isStillHere = useStillHere();
  const [goal, setGoal] = useState(loaded);
  const [status, setStatus] = useState<'saved' | 'saving' | 'failed'>('saved');
  useEffect(() => {
    void syncWeeklyReminders(loaded);
  }, [loaded]);

  const pick = async (minutes: number | null) => {
    if (minutes === goal.minutes) return;
    const session = currentSession();
    setStatus('saving');
    setGoal({ ...goal, minutes });
    try {
      const saved = await services.profile.setWeeklyGoal(minutes);
      if (session !== currentSession()) return;
      setGoal(saved);
      setStatus('saved');
      // The system's question must not come up over another screen.
      void syncWeeklyReminders(saved, { askPermission: isStillHere() });
    } catch (error) {
      if (session !== currentSession()) return;
      logFailure('weeklyGoal.set', error);
      setGoal(goal);
      setStatus('failed');
      // A switch that was moved meanwhile has planned for the goal that was picked.
      void syncWeeklyReminders(goal);
    }
  };
  return { goal, status, pick };
}

function Reminders({ goal }: { goal: WeeklyGoal }) {
  const { t } = useTranslation();
  const { defaultReminderTime: time } = useRemoteConfig();
  const daily = useStored(() => getPref('daily'));
  const summary = useStored(() => getPref('summary'));
  const change = (kind: 'daily' | 'summary', on: boolean) => {
    setPref(kind, on);
    void syncWeeklyReminders(goal, { askPermission: on });
  };
  return (
    <Group>
      <SwitchRow
        divider
        title={t('weeklyGoal.daily')}
        subtitle={t('weeklyGoal.dailyNote', { time })}
        value={daily}
        onChange={(on) => change('daily', on)}
      />
      <SwitchRow
        title={t('weeklyGoal.summary')}
        subtitle={t('weeklyGoal.summaryNote')}
        value={summary}
        onChange={(on) => change('summary', on)}
      />
    </Group>
  );
}

const styles = StyleSheet.create({ choice: { gap: 10 } });
