import { useEffect } from 'react';
import { KEYS, storage } from '@/core/storage';
import { onReturn } from '@/platform/app-state';
import { canSchedule } from '@/platform/notifications';
import { services } from '@/services';
import { currentSession, onSessionEnd } from '../session-end';
import { cancelDailyReminders, knownGoal, noteSwitchedOn, syncWeeklyReminders } from './weekly-reminders';

const DAY_MS = 24 * 60 * 60 * 1000;
let renewedAt = 0;

/** Reminders reach a week ahead; a learner who never opens the goal's own screens must not run out of them. */
async function renew(): Promise<void> {
  const now = Date.now();
  if (now - renewedAt < DAY_MS) return;
  renewedAt = now;
  const session = currentSession();
  const heard = await services.profile.weeklyGoal().catch(() => null);
  if (session !== currentSession()) return;
  const result = heard && (await syncWeeklyReminders(heard));
  // The learner may allow notifications in the phone's settings at any time.
  if (!heard || result === 'skipped') renewedAt = 0;
}

// The next learner has a goal of their own.
onSessionEnd(() => {
  renewedAt = 0;
});

function followSwitch(key: string) {
  // The end of a session removes the key, which is no choice.
  const isOn = key === KEYS.reminder ? storage.getBoolean(key) : undefined;
  if (isOn === undefined) return;
  if (!isOn) return cancelDailyReminders();
  noteSwitchedOn();
  // The phone obeys at once, however long the gateway takes.
  const known = knownGoal();
  if (known) void syncWeeklyReminders(known);
  renewedAt = 0;
  void renew();
}

export function useDailyReminders(onboarded: boolean) {
  useEffect(() => {
    if (!onboarded || !canSchedule) return;
    void renew();
    const stopWatching = onReturn(() => void renew());
    const stopFollowing = storage.watch(followSwitch);
    return () => {
      stopWatching();
      stopFollowing();
    };
  }, [onboarded]);
}
