/*
 * Keeps the latest goal beside the target it was asked for, and hands it out only while that
 * target is still the chosen one. Nothing loads by itself: the caller runs `load`, its answer goes
 * into state, and an effect passes it on from there.
 */
import { useEffect, useRef, useState } from 'react';
import { useTarget } from '@/core/target';
import { services } from '@/services';
import type { WeeklyGoal } from '@/services/http/account/profile.records';
import { syncWeeklyReminders } from '@/shell/reminders/weekly-reminders';

/** The week's goal as it was last heard of. Whenever it comes, it sets the reminders. */
export function useWeeklyGoal() {
  const [target] = useTarget();
  const [heard, setHeard] = useState<{ target: string; goal: WeeklyGoal } | null>(null);
  // Numbers the loads, because answers may come out of order. If load 2 starts before load 1
  // answers, the answer of load 1 is dropped, even when load 2 then fails.
  const newestLoad = useRef(0);
  useEffect(() => {
    if (heard) void syncWeeklyReminders(heard.goal);
  }, [heard]);

  async function load() {
    newestLoad.current += 1;
    const run = newestLoad.current;
    // A failed request turns into null, which leaves the last goal in place.
    const goal = await services.profile.weeklyGoal().catch(() => null);
    if (goal && run === newestLoad.current) setHeard({ target, goal });
  }
  return { goal: heard?.target === target ? heard.goal : null, load };
}
