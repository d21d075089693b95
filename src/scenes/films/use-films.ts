import { useFocusEffect } from 'expo-router';
import { useCallback } from 'react';
import { useAsync, useRefreshOnFocus } from '@/core/use-async';
import { loadFilms, onActTaken } from '../unsent-acts';

/**
 * The films as the gateway has them, also once it has taken an act that was still on its way when they were loaded. Those
 * on the screen stay when the next load fails: the learner comes back from an episode to its list.
 */
export function useFilms() {
  const films = useAsync<Awaited<ReturnType<typeof loadFilms>>>((shown) =>
    loadFilms().catch((error: unknown) => shown ?? Promise.reject(error)),
  );
  const { refresh } = films;
  useRefreshOnFocus(refresh);
  useFocusEffect(useCallback(() => onActTaken(refresh), [refresh]));
  return films;
}
