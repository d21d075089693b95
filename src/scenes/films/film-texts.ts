import type { TFunction } from 'i18next';
import type { SceneProgressRecord } from '@/services/http/vocabulary/vocab-scenes.records';
import { filmStatus } from './film-rules';

export const statusText = (t: TFunction, progress: SceneProgressRecord) =>
  t(`scene.film.status.${filmStatus(progress)}`, { done: progress.done, count: progress.total });

/** Where a film goes on; null when it has no next act. */
export const whereText = (t: TFunction, { done, total, next }: SceneProgressRecord) =>
  next && t('scene.film.continueWhere', { done, count: total, act: t(`scene.acts.${next}.title`) });
