/*
 * Loads the weekly goal, lets the learner change it and keeps the phone's reminders in step. A
 * pick shows at once, travels through a queue shared with the loads, and is then replaced by what
 * the gateway holds or is believed to hold. If that can't be found out, the whole goal is loaded
 * again. Each settled goal is passed to the reminder sync, which may ask for permission just after
 * a choice of the learner's own.
 */
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useRemoteConfig } from '@/core/remote-config';
import { useStored } from '@/core/storage';
import { useAsync } from '@/core/use-async';
import { services } from '@/services';
import { leavesDoubt } from '@/services/errors';
import type { WeeklyGoal } from '@/services/http/account/profile.records';
import { useStillHere } from '@/shell/navigation/still-here';
import { isSummaryOn, setSummary, syncWeeklyReminders } from '@/shell/reminders/weekly-reminders';
import { createQueue } from '@/shell/request-queue';
import { currentSession } from '@/shell/session-end';
import { useAction } from '@/shell/use-action';
import { Banner, ChoiceChips, DataPending, Screen, Text, WaitBlock } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { ReminderSwitch } from '../reminder-switch';
import { Group, SwitchRow } from '../rows';
import { SettingsHeader } from '../settings-header';
import { Progress, Streak } from './progress';

const GOAL_OPTIONS = [30, 60, 90, 120];

/**
 * Kept outside the component so that it survives leaving the screen. Created per mount, it would
 * let a reopened screen load the goal while an earlier save is still on its way.
 */
const picks = createQueue();

export function WeeklyGoalScreen() {
  const { t } = useTranslation();
  useGuide('weeklyGoal');
  const goal = useAsync(() => picks.load(() => services.profile.weeklyGoal()));
  return (
    <Screen spacing={20}>
      <SettingsHeader title={t('weeklyGoal.title')} />
      {goal.status === 'loading' && <WaitBlock layout="cards" label={t('weeklyGoal.loading')} onRetry={goal.reload} />}
      {goal.status === 'error' && <DataPending load={goal} failedText={t('weeklyGoal.failed')} />}
      {goal.status === 'ready' && <Goal loaded={goal.data} onLost={goal.reload} />}
    </Screen>
  );
}

/** `onLost`: nobody can tell any more which goal the gateway has. */
type GoalProps = { loaded: WeeklyGoal; onLost: () => void };

function Goal({ loaded, onLost }: GoalProps) {
  const { t } = useTranslation();
  const { goal, busy, failed, pick } = useGoalChoice({ loaded, onLost });
  // Null is a real choice here, "no goal", and not a missing value.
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
        <ChoiceChips
          label={t('weeklyGoal.pickTitle')}
          options={options}
          value={goal.minutes}
          disabled={busy}
          onPick={(minutes) => void pick(minutes)}
        />
        <Text variant="caption" tone="muted">
          {t('weeklyGoal.countsNote')}
        </Text>
        {failed && <Banner variant="warn" message={t('weeklyGoal.saveFailed')} />}
      </View>
      <Reminders goal={goal} />
      <Text variant="caption" tone="muted">
        {t('weeklyGoal.rules')}
      </Text>
    </>
  );
}

/** The goal as it is shown: a pick counts at once, and is taken back if it can't be saved. */
function useGoalChoice({ loaded, onLost }: GoalProps) {
  const isStillHere = useStillHere();
  const [goal, setGoal] = useState(loaded);
  const { busy, failed, run } = useAction();
  // Runs for each newly loaded goal and doesn't ask for permission, since the learner has chosen
  // nothing yet.
  useEffect(() => {
    void syncWeeklyReminders(loaded);
  }, [loaded]);

  const save = async (minutes: number | null) => {
    const session = currentSession();
    setGoal({ ...goal, minutes });
    let failure: unknown;
    // A failure is noted and not thrown, so that `held` can still become the goal to show. If the
    // error leaves doubt about the save, the gateway is asked again, and null means that this
    // failed too. Otherwise the old `goal` stands: this closure still has the value from before
    // the pick.
    const held = await picks.send(() =>
      services.profile.setWeeklyGoal(minutes).catch((error: unknown) => {
        failure = error;
        return leavesDoubt(error) ? services.profile.weeklyGoal().catch(() => null) : goal;
      }),
    );
    // If the session has changed during the wait, the answer belongs to the previous one and must
    // touch neither the goal nor the reminders.
    if (session !== currentSession()) return;
    // An error doesn't prove that the pick was lost. Picking 90 and then reading back 90 counts as
    // saved; reading back 60 doesn't. With `held` null the comparison is with undefined, so even a
    // pick of null isn't mistaken for saved.
    const isSaved = failure === undefined || held?.minutes === minutes;
    if (held) {
      setGoal(held);
      // The system's question must not come up over another screen. A failed pick has to be taken back here too: a
      // switch that was moved meanwhile has planned for it.
      void syncWeeklyReminders(held, { askPermission: isSaved && isStillHere() });
    } else {
      onLost();
    }
    // Thrown last, after the goal has been put right, so that `run` learns of the failure and the
    // warning can show.
    if (!isSaved) throw failure;
  };
  // Pressing the goal that is already chosen sends nothing.
  const pick = (minutes: number | null) => minutes !== goal.minutes && run('weeklyGoal.set', () => save(minutes));
  return { goal, busy, failed, pick };
}

function Reminders({ goal }: { goal: WeeklyGoal }) {
  const { t } = useTranslation();
  const { defaultReminderTime: time } = useRemoteConfig();
  const summary = useStored(isSummaryOn);
  // The setting is stored before the sync. Permission is asked for when the summary is turned on,
  // not when it is turned off.
  const change = (on: boolean) => {
    setSummary(on);
    void syncWeeklyReminders(goal, { askPermission: on });
  };
  return (
    <Group>
      <ReminderSwitch title={t('weeklyGoal.daily')} planned={t('weeklyGoal.dailyNote', { time })} />
      <SwitchRow
        title={t('weeklyGoal.summary')}
        subtitle={t('weeklyGoal.summaryNote')}
        value={summary}
        onChange={change}
      />
    </Group>
  );
}

const styles = StyleSheet.create({ choice: { gap: 10 } });
