/*
 * Builds the translated caption of one act from the scene and the learner's progress. An act with
 * an entry in `progress.acts` is told by its result; one without goes to `whatIsAhead`, which
 * tells its size or, for words already begun, where they go on.
 */
import type { TFunction } from 'i18next';
import { formatInteger } from '@/core/formatters';
import type { SceneAct } from '@/services/constants';
import type { SceneDetail, SceneProgressRecord } from '@/services/http/vocabulary/vocab-scenes.records';
import { ACT_SCORED, resumeWordIndex } from '../acts';

type Standing = { scene: SceneDetail; progress: SceneProgressRecord; act: SceneAct };

/** How an act went, or what it holds. */
export function actCaption(t: TFunction, language: string, { scene, progress, act }: Standing): string {
  const entry = progress.acts[act];
  if (!entry) {
    const ahead = whatIsAhead(t, { scene, progress, act });
    return ACT_SCORED[act] ? `${ahead} · ${t('scene.overview.scored')}` : ahead;
  }
  if (act === 'listen') return t('scene.acts.listen.done');
  if (act === 'words') return t('scene.acts.words.done', { count: scene.words.length });
  // Has to come before the percentage: null times 100 would be shown as 0.
  if (entry.score === null) return t('scene.acts.done');
  // The score is a fraction: 0.456 becomes 45.6 and is shown as 46.
  return t(`scene.acts.${act}.done`, { percent: formatInteger(Math.round(entry.score * 100), language) });
}

function whatIsAhead(t: TFunction, { scene, progress, act }: Standing): string {
  // There is no default, so a further act needs its own case.
  switch (act) {
    case 'listen':
      return t('scene.acts.listen.todo', { count: scene.shots.length });
    case 'words': {
      const count = scene.words.length;
      const reached = resumeWordIndex(progress, count);
      // The index counts from 0 and the caption from 1: index 3 of 10 reads as word 4. At 0 there
      // is nothing to resume.
      return reached > 0
        ? t('scene.acts.words.resume', { n: reached + 1, count })
        : t('scene.acts.words.todo', { count });
    }
    case 'cloze':
      return t('scene.acts.cloze.todo', { count: scene.cloze.length });
    case 'role':
      return scene.learner ? t('scene.acts.role.todo', { name: scene.learner }) : t('scene.acts.role.todoAnon');
    case 'turn':
      return t('scene.acts.turn.todo');
  }
}
