import { useFocusEffect, useRouter } from 'expo-router';
import { useCallback, useEffect, useRef, useState } from 'react';
import { useTarget } from '@/core/target';
import { services } from '@/services';
import { confirmed } from '@/services/confirmed';
import type { TodayPlan } from '@/services/http/home/today.records';

/**
 * Offers the placement test again, once. The gateway won't repeat a suggestion that it knows to be seen, so one that
 * finds the learner on another screen waits for their return.
 */
export function usePlacementSuggestion(suggestion: TodayPlan['placementSuggestion']) {
  const router = useRouter();
  const [target] = useTarget();
  const isAcknowledged = useRef(false);
  const [waiting, setWaiting] = useState<{ target: string; suggestion: 'easy' | 'hard' } | null>(null);

  useEffect(() => {
    if (!suggestion || isAcknowledged.current) return;
    isAcknowledged.current = true;
    const isSeen = async () => !(await services.today.today()).placementSuggestion;
    confirmed(services.today.placementSuggestionSeen(), isSeen).then(
      () => setWaiting({ target, suggestion }),
      () => undefined,
    );
  }, [suggestion, target]);

  useFocusEffect(
    useCallback(() => {
      if (waiting?.target !== target) return;
      setWaiting(null);
      router.navigate({ pathname: '/assessment/suggest', params: { case: waiting.suggestion } });
    }, [waiting, target, router]),
  );
}
