import { router } from 'expo-router';
import { useRef } from 'react';
import { recordBlockResult } from '@/blocks';
import { activeNow } from '@/core/active-time';
import { getTarget } from '@/core/target';
import { useRefreshOnFocus } from '@/core/use-async';
import { loadFilms } from '@/scenes';
import { services } from '@/services';
import { logFailure } from '@/services/diagnostics-log';
import { leavesDoubt } from '@/services/errors';
import { takeFeatureDone } from '@/shell/navigation/feature-done';
import { sceneHref } from '@/shell/navigation/scene-links';
import { currentSession } from '@/shell/session-end';

/** `openedAt` is by the clock of the film's own word, `begunAt` by the one that measures work. */
type Visit = { blockId: string; filmId: string; openedAt: number; begunAt: number };

async function wasFinished({ filmId, openedAt }: Visit): Promise<boolean> {
  // The film's own word comes first: its last act may still be on its way to the gateway.
  if (takeFeatureDone('scene', openedAt, filmId)) return true;
  const films = await loadFilms();
  return films.some(({ id, progress }) => id === filmId && progress.finished);
}

/** Answers whether the unit may have changed at the gateway. */
async function countVisit(unitId: string, visit: Visit): Promise<boolean> {
  const [session, target] = [currentSession(), getTarget()];
  const isSameLearner = () => session === currentSession() && target === getTarget();
  const seconds = Math.round((activeNow() - visit.begunAt) / 1000);
  try {
    if (!(await wasFinished(visit)) || !isSameLearner()) return false;
    const result = await services.blocks.submit(unitId, visit.blockId, 'link', { done: true, score: null }, seconds);
    if (isSameLearner()) recordBlockResult(unitId, visit.blockId, result);
    return true;
  } catch (error) {
    logFailure('unit.extraFilm', error);
    return leavesDoubt(error);
  }
}

/** Gives the way to open a link block's film. When the learner is back and has seen it to the end, the block is done. */
export function useFilmVisit(unitId: string, onChanged: () => void) {
  const pending = useRef<Visit | null>(null);
  useRefreshOnFocus(() => {
    const visit = pending.current;
    pending.current = null;
    if (visit) void countVisit(unitId, visit).then((hasChanged) => hasChanged && onChanged());
  });
  return (blockId: string, filmId: string) => {
    pending.current = { blockId, filmId, openedAt: Date.now(), begunAt: activeNow() };
    router.navigate(sceneHref(filmId));
  };
}
