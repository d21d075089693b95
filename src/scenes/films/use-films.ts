import { useFocusEffect } from 'expo-router';
import { useCallback } from 'react';
import { useAsync, useRefreshOnFocus } from '@/core/use-async';
import { loadFilms, onActTaken } from '../unsent-acts';

/** The films as the gateway has them, also once it has taken an act that was still on its way when they were loaded. */
export function useFilms() {
  const films = useAsync(loadFilms);
  const { refresh } = films;
  useRefreshOnFocus(refresh);
  useFocusEffect(useCallback(() => onActTaken(refresh), [refresh]));
  return films;
}
