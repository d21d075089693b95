import { useIsFocused } from 'expo-router';
import { useEffect, useState } from 'react';
import { useTarget } from '@/core/target';
import { useDay } from '@/core/use-day';
import { waitBriefly } from '@/core/wait';
import { services } from '@/services';
import type { TodayPlan } from '@/services/http/home/today.records';
import { cardsLeft, leaveLesson } from '@/vocab';
import { withCardsLeft } from './today-tab-steps';

type Outcome = { plan: TodayPlan } | { plan?: undefined; error: unknown };

async function loadPlan(): Promise<TodayPlan> {
  const [plan, left] = await Promise.all([services.today.today(), cardsLeft()]);
  return left ? withCardsLeft(plan, left.total) : plan;
}

/**
 * Today's plan, loaded at every focus, and when the app comes back on another day. Unlike other data it loads only
 * while its tab is seen, because that ends an open word lesson; and a plan that is shown outlasts a failed load, unless
 * it is another language's.
 *
 * `loadGoal` loads what stands above the lessons: the first plan waits for it briefly.
 */
export function useTodayPlan(loadGoal: () => Promise<void>) {
  const [target] = useTarget();
  const day = useDay();
  const isFocused = useIsFocused();
  const [outcome, setOutcome] = useState<(Outcome & { target: string }) | null>(null);
  const [retries, setRetries] = useState(0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each new day or value of `retries` is a request to load again.
  useEffect(() => {
    if (!isFocused) return;
    let isLive = true;
    const isShown = outcome?.target === target && outcome.plan !== undefined;
    async function load() {
      const goal = waitBriefly(loadGoal());
      // The plan counts the words of a lesson that was left halfway.
      await leaveLesson();
      const loaded: Outcome = await Promise.all([loadPlan(), isShown || goal]).then(
        ([plan]) => ({ plan }),
        (error: unknown) => ({ error }),
      );
      if (!isLive) return;
      setOutcome((shown) => (!loaded.plan && shown?.plan && shown.target === target ? shown : { target, ...loaded }));
    }
    void load();
    return () => {
      isLive = false;
    };
  }, [isFocused, target, day, retries]);

  function reload() {
    setOutcome(null);
    setRetries((count) => count + 1);
  }
  if (outcome?.target !== target) return { status: 'loading', plan: undefined, reload } as const;
  if (outcome.plan) return { status: 'ready', plan: outcome.plan, reload } as const;
  return { status: 'error', plan: undefined, error: outcome.error, reload } as const;
}
