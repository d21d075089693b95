import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useRef, useState } from 'react';
import { useTarget } from './target';
import { useDay } from './use-day';
import { waitBriefly } from './wait';

type Outcome<T> = { status: 'loading' } | { status: 'ready'; data: T } | { status: 'error'; error: unknown };

export type AsyncState<T, Extras extends object = object> = Outcome<T> & {
  /**
   * What has come of them; one that failed is there as undefined. After a refresh the earlier ones stand in until the next
   * have come.
   */
  extras: Partial<Extras>;
  /** Forgets what is shown and loads again. */
  reload: () => void;
  /** Loads again and shows the old data until the new arrives. */
  refresh: () => void;
};

/**
 * Loads a screen's data when the screen opens, when it asks, and when the learner changes the target language.
 * Only the latest run reaches the screen.
 *
 * What the screen can do without, such as a name or a count, belongs in `loadExtras`: the data wait for it only briefly.
 * One that comes later is taken in then.
 *
 * `load` is given what a refresh finds on the screen, for one that may as well stay.
 */
export function useAsync<T, Extras extends object = object>(
  load: (shown?: T) => Promise<T>,
  loadExtras?: () => { [Name in keyof Extras]: Promise<Extras[Name]> },
): AsyncState<T, Extras> {
  const [target] = useTarget();
  const nothing = { target, outcome: { status: 'loading' as const }, extras: {} };
  const [state, setState] = useState<{ target: string; outcome: Outcome<T>; extras: Partial<Extras> }>(nothing);
  const [asked, setAsked] = useState(0);
  const newestRun = useRef(0);
  const current = state.target === target ? state : nothing;
  const latest = useRef({ load, loadExtras, current });
  useEffect(() => {
    latest.current = { load, loadExtras, current };
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: each new value of `asked` is a request to load again.
  useEffect(() => {
    newestRun.current += 1;
    const run = newestRun.current;
    const { load, loadExtras, current } = latest.current;
    const extras = { ...current.extras };
    const settle = (outcome: Outcome<T>) => {
      if (run === newestRun.current) setState({ target, outcome, extras: { ...extras } });
    };
    // Until the data are there, an extra has nothing to stand beside.
    let show = () => {};
    const data = load(current.outcome.status === 'ready' ? current.outcome.data : undefined);
    const arrivals = Object.entries<Promise<unknown>>(loadExtras?.() ?? {}).map(async ([name, extra]) => {
      Object.assign(extras, { [name]: await extra.catch(() => undefined) });
      show();
    });
    Promise.all([data, arrivals.length > 0 && waitBriefly(Promise.all(arrivals))]).then(
      ([data]) => {
        show = () => settle({ status: 'ready', data });
        show();
      },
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
    setState(({ target }) => ({ target, outcome: { status: 'loading' }, extras: {} }));
    refresh();
  }, [refresh]);

  return { ...current.outcome, extras: current.extras, reload, refresh };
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
