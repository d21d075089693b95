import { useEffect, useSyncExternalStore } from 'react';
import { parse } from 'valibot';
import { createListeners } from '@/core/listeners';
import { setTargetTuning } from '@/core/remote-config';
import { KEYS, storage } from '@/core/storage';
import { getTarget, getTargetPack, onTargetChange, setTargetPack } from '@/core/target';
import { services } from '@/services';
import { type ContentBundle, keptContent } from '@/services/http/account/content.records';
import { onSessionEnd } from '../session-end';
import { applyTargetStrings } from './target-texts';

/** `stale` marks a bundle of an earlier run, or one kept after a load that failed. */
export type ContentState =
  | { status: 'loading' }
  | { status: 'ready'; data: ContentBundle; stale: boolean }
  | { status: 'error'; error: unknown };

type Loader = { load: () => Promise<ContentBundle> };
type Cache = { read: () => string | undefined; write: (text: string) => void };

function readKept(cache: Cache): ContentBundle | null {
  try {
    const text = cache.read();
    return text ? parse(keptContent, JSON.parse(text)) : null;
  } catch {
    return null;
  }
}

export function createContentStore(loader: Loader, cache: Cache) {
  let state: ContentState = { status: 'loading' };
  let hasStarted = false;
  let running: Promise<void> | null = null;
  // Raised by every reset: an answer that an earlier target or session asked for no longer counts.
  let generation = 0;
  const { subscribe, notify } = createListeners();

  function set(next: ContentState) {
    state = next;
    notify();
  }

  function keep(data: ContentBundle) {
    try {
      cache.write(JSON.stringify(data));
    } catch {
      // A full store costs the next start its head start, nothing more.
    }
  }

  async function run() {
    const mine = generation;
    const outcome = await loader.load().then(
      (data) => ({ data }),
      (error: unknown) => ({ error }),
    );
    if (mine !== generation) return;
    // Before the listeners hear of it: one of them may ask for another load.
    running = null;
    if ('data' in outcome) {
      keep(outcome.data);
      set({ status: 'ready', data: outcome.data, stale: false });
    } else {
      set(state.status === 'ready' ? { ...state, stale: true } : { status: 'error', error: outcome.error });
    }
  }

  function load() {
    running ??= run();
    return running;
  }

  function reload(): Promise<void> {
    if (state.status === 'error') set({ status: 'loading' });
    return load();
  }

  return {
    getState: () => state,
    subscribe,
    /** Shows what an earlier run kept and loads afresh, once; after a failure it loads again. */
    start(): Promise<void> {
      if (hasStarted) return state.status === 'error' ? reload() : (running ?? Promise.resolve());
      hasStarted = true;
      const kept = readKept(cache);
      if (kept) set({ status: 'ready', data: kept, stale: true });
      return load();
    },
    reload,
    reset() {
      generation += 1;
      hasStarted = false;
      running = null;
      set({ status: 'loading' });
    },
  };
}

const cacheKey = () => `${KEYS.contentCache}.${getTarget()}`;

export const contentStore = createContentStore(
  { load: () => services.content.load() },
  { read: () => storage.getText(cacheKey()), write: (text) => storage.set(cacheKey(), text) },
);

// First of all subscribers, so that screens see the pack, its texts and its tuning together with the bundle.
contentStore.subscribe(() => {
  const state = contentStore.getState();
  if (state.status !== 'ready') return;
  const { pack } = state.data;
  setTargetPack(pack);
  if (pack === undefined || getTargetPack() !== pack) return;
  applyTargetStrings(pack);
  setTargetTuning(pack.tuning);
});

onTargetChange(() => {
  setTargetTuning(null);
  contentStore.reset();
  void contentStore.start();
});

onSessionEnd(contentStore.reset);

export function useContent(): ContentState & { reload: () => Promise<void> } {
  const state = useSyncExternalStore(contentStore.subscribe, contentStore.getState);
  useEffect(() => {
    void contentStore.start();
  }, []);
  return { ...state, reload: contentStore.reload };
}
