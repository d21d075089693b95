/*
 * Holds one visit's view of a scene's progress and puts each finished act on its way to the
 * gateway. A save shows at once and is sent afterwards; when the gateway answers, its record
 * replaces the held one and the acts still unsent are laid over it again. Answers are heard
 * between open() and the function it returns.
 */
import { createListeners } from '@/core/listeners';
import { services } from '@/services';
import type { SceneAct } from '@/services/constants';
import { logFailure } from '@/services/diagnostics-log';
import type { SceneDetail, SceneProgressRecord } from '@/services/http/vocabulary/vocab-scenes.records';
import { reportFeatureDone } from '@/shell/navigation/feature-done';
import { currentSession } from '@/shell/session-end';
import { noteWatched } from '@/vocab';
import { markDone, normalizeProgress, sceneActs } from '../acts';
import { type DoneAct, onActTaken, sendAct, sendUnsentActs, unsentActs } from '../unsent-acts';

/** One visit's progress through a scene: what the gateway has, and the acts that are still on their way there. */
export function createProgressKeeper(scene: SceneDetail) {
  const acts = sceneActs(scene);
  const { subscribe, notify } = createListeners();
  const session = currentSession();

  // Replays the acts in order onto a normalized copy of the record, so the same path serves the
  // first load, a save and an answer.
  const withActs = (record: SceneProgressRecord, done: DoneAct[]) =>
    done.reduce((soFar, { act, score, at }) => markDone(soFar, acts, act, score, at), normalizeProgress(record, acts));
  // Set without change(), so acts left from an earlier visit report nothing.
  let progress = withActs(scene.progress, unsentActs(scene.id));

  function change(next: SceneProgressRecord) {
    // Has to run before the assignment below, which overwrites the value it compares with. Since
    // "finished" is then kept, a later record without it can't cause a second report.
    if (next.finished && !progress.finished) reportFeatureDone('scene', null, scene.id);
    progress = { ...next, finished: next.finished || progress.finished };
    notify();
  }

  return {
    subscribe,
    get: () => progress,
    saveAct(act: SceneAct, score: number | null) {
      // The keeper belongs to the session it was made in; an act that ends after that is dropped.
      if (session !== currentSession()) return;
      const done = { sceneId: scene.id, act, score, at: new Date().toISOString() };
      change(withActs(progress, [done]));
      sendAct(done);
      if (act === 'listen') noteWatched(scene.id);
    },
    saveWordIndex(wordIndex: number) {
      change({ ...progress, wordIndex });
      services.vocab.sceneProgress(scene.id, { wordIndex }).catch((error) => logFailure('scene.progress', error));
    },
    /** The visit lasts until the returned function is called. */
    open() {
      const unsubscribe = onActTaken((sceneId, record, stillUnsent) => {
        // The visit's own word index wins: with 2 here and 0 in the answer, it stays 2.
        if (sceneId === scene.id) change(withActs({ ...record, wordIndex: progress.wordIndex }, stillUnsent));
      });
      return () => {
        unsubscribe();
        void sendUnsentActs();
      };
    },
  };
}
