/*
 * Ties a progress keeper to a component: it opens on mount, renders on each change and closes on
 * unmount.
 */
import { useEffect, useState, useSyncExternalStore } from 'react';
import type { SceneDetail } from '@/services/http/vocabulary/vocab-scenes.records';
import { createProgressKeeper } from './progress-keeper';

export function useSceneProgress(scene: SceneDetail) {
  // Made once; a later scene prop doesn't replace it.
  const [keeper] = useState(() => createProgressKeeper(scene));
  useEffect(() => keeper.open(), [keeper]);
  const progress = useSyncExternalStore(keeper.subscribe, keeper.get, keeper.get);
  return { progress, saveAct: keeper.saveAct, saveWordIndex: keeper.saveWordIndex };
}
