import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useRef, useState } from 'react';
import { useTarget } from './target';
import { useDay } from './use-day';

type Outcome<T> = { status: 'loading' } | { status: 'ready'; data: T } | { status: 'error'; error: unknown };

export type AsyncState<T> = Outcome<T> & {
  /** Forgets what is shown and loads again. */
  reload: () => void;
  /** Loads again and shows the old data until the new arrives. */
  refresh: () => void;
};

/**
 * Loads a screen's data when the screen opens, when it asks, and when the learner changes the target language.
 * Only the latest run reaches the screen.
 */
export function useAsync<T>(load: () => Promise<T>): AsyncState<T> {
  const [target] = useTarget();
  const [state, setState] = useState<{ target: string; outcome: Outcome<T> }>({
    target,
    outcome: { status: 'loading' },
  });
  const [asked, setAsked] = useState(0);
  const newestRun = useRef(0);
  const loader = useRef(load);
  useEffect(() => {
    loader.current = load;
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: each new value of `asked` is a request to load again.
  useEffect(() => {
    newestRun.current += 1;
    const run = newestRun.current;
    const settle = (outcome: Outcome<T>) => {
      if (run === newestRun.current) setState({ target, outcome });
    };
    loader.current().then(
      (data) => settle({ status: 'ready', data }),
      (error: unknown) => settle({ status: 'error', error }),
    );
    return () => {
      newestRun.current += 1;
    };
  }, [asked, target]);

  // Both stay the same function for the whole life of the screen, so that effects may depend on them.
  const refresh = useCallback(() => {
    newestRun.current += 1;
    setAsked((count) => count + 1);
  }, []);
  const reload = useCallback(() => {
    setState((current) => ({ ...current, outcome: { status: 'loading' } }));
    refresh();
  }, [refresh]);

  const outcome: Outcome<T> = state.target === target ? state.outcome : { status: 'loading' };
  return { ...outcome, reload, refresh };
}

/**
 * Calls `refresh` each time the learner comes back to the screen, but not when it first opens. One that was left open
 * overnight counts as come back to.
 */
export function useRefreshOnFocus(refresh: () => void) {
  const day = useDay();
  const lastVisit = useRef<string | null>(null);
  const latest = useRef(refresh);
  useEffect(() => {
    latest.current = refresh;
  });
  useFocusEffect(
    useCallback(() => {
      if (lastVisit.current !== null) latest.current();
      // The React compiler keeps `day` in the list only because it is used here.
      lastVisit.current = day;
    }, [day]),
  );
}
