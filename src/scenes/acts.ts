import { type BlockKind, type PathSkill, SCENE_ACTS, type SceneAct } from '@/services/constants';
import type { SceneCloze, SceneDetail, SceneProgressRecord } from '@/services/http/vocabulary/vocab-scenes.records';
import { comparable, holdsPhrase, phrasesOf } from './lines/mark-words';

type Acts = readonly SceneAct[];

export const ACT_KIND: Record<SceneAct, BlockKind> = {
  listen: 'listen',
  words: 'vocab',
  cloze: 'quiz',
  role: 'speak',
  turn: 'speak',
};

export const ACT_SKILL: Record<SceneAct, PathSkill | null> = {
  listen: 'listening',
  words: null,
  cloze: 'reading',
  role: 'speaking',
  turn: 'speaking',
};

export const ACT_SCORED: Record<SceneAct, boolean> = {
  listen: false,
  words: false,
  cloze: false,
  role: true,
  turn: true,
};

export const sceneActs = ({ words, cloze }: SceneDetail): SceneAct[] =>
  SCENE_ACTS.filter((act) => (act !== 'words' || words.length > 0) && (act !== 'cloze' || cloze.length > 0));

/** A scene that has only voices is listened to, not watched; the texts say so. */
export const voiceOnly = ({ shots }: SceneDetail) => !shots.some((shot) => shot.videoUrl || shot.imageUrl);

export const isDone = (progress: SceneProgressRecord, act: SceneAct) => progress.acts[act] !== undefined;

export const nextAct = (progress: SceneProgressRecord, acts: Acts) =>
  acts.find((act) => !isDone(progress, act)) ?? null;

export const actAfter = (acts: Acts, act: SceneAct) => acts[acts.indexOf(act) + 1] ?? null;

/** Their cards and gaps quote the scene's lines, and so give away the answer to its question. */
export const needsWatchFirst = (act: SceneAct) => act === 'words' || act === 'cloze';

export function normalizeProgress(progress: SceneProgressRecord, acts: Acts): SceneProgressRecord {
  const next = nextAct(progress, acts);
  return {
    ...progress,
    done: acts.filter((act) => isDone(progress, act)).length,
    total: acts.length,
    next,
    finished: progress.finished || (acts.length > 0 && next === null),
  };
}

/** An act keeps its best score. */
export function markDone(
  progress: SceneProgressRecord,
  acts: Acts,
  act: SceneAct,
  score: number | null,
  at = new Date().toISOString(),
): SceneProgressRecord {
  const stored = progress.acts[act]?.score ?? null;
  const best = score === null ? stored : Math.max(score, stored ?? 0);
  return normalizeProgress({ ...progress, acts: { ...progress.acts, [act]: { at, score: best } } }, acts);
}

export function resumeWordIndex(progress: SceneProgressRecord, wordCount: number): number {
  return !isDone(progress, 'words') && progress.wordIndex < wordCount ? progress.wordIndex : 0;
}

/**
 * The new word that a gap's answer stands for: the same text, or else a phrase that holds it or is held by it. The
 * gap's lines mark the forms in which they use a word.
 */
export function clozeWordId({ newWords }: SceneDetail, { answer, lines }: Pick<SceneCloze, 'answer' | 'lines'>) {
  const wanted = comparable(answer).trim();
  if (!wanted) return null;
  const find = (fits: (form: string) => boolean) =>
    newWords.find(({ id, text }) => [text, ...lines.flatMap((line) => phrasesOf(line, [], id))].some(fits));
  const word =
    find((form) => comparable(form).trim() === wanted) ??
    find((form) => holdsPhrase(form, answer) || holdsPhrase(answer, form));
  return word?.id ?? null;
}
