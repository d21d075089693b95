import { useEffect, useSyncExternalStore } from 'react';
import { createListeners } from '@/core/listeners';
import { onTargetChange } from '@/core/target';
import { services } from '@/services';
import type { WordAppearance } from '@/services/http/vocabulary/vocab-scenes.records';
import { onSessionEnd } from '@/shell/session-end';

let cache = new Map<string, readonly WordAppearance[]>();
const { subscribe, notify } = createListeners();

function resetInFilmsCache() {
  cache = new Map();
  notify();
}
onSessionEnd(resetInFilmsCache);
onTargetChange(resetInFilmsCache);

async function ask(wordId: string) {
  // An answer that outlasts its learner or language fills a cache that nobody reads any more.
  const asking = cache;
  const answer = await services.vocab.filmsForWords([wordId]).catch(() => null);
  if (!answer) return;
  asking.set(wordId, answer.words[wordId] ?? []);
  notify();
}

/** The learner has just watched a scene: the words that were asked about before must not deny it. */
export function noteWatched(sceneId: string) {
  for (const [wordId, hits] of cache) {
    cache.set(
      wordId,
      hits.map((hit) => (hit.scene === sceneId ? { ...hit, watched: true } : hit)),
    );
  }
  notify();
}

/** Where a word is spoken in films; undefined until that is known. A word that was answered isn't asked again. */
export function useFilmHits(wordId: string) {
  useEffect(() => {
    if (!cache.has(wordId)) void ask(wordId);
  }, [wordId]);
  return useSyncExternalStore(subscribe, () => cache.get(wordId));
}
