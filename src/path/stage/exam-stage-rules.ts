/*
 * Holds the rules that the stage screens share: which icon a lesson wears, how far a step has
 * come, and what to do next for an exam.
 */
import { clamp } from '@/core/numbers';
import type { BlockKind, PathSkill } from '@/services/constants';
import type { StageDetail } from '@/services/http/path/path.records';

/** The kind of block whose icon an exam lesson wears. */
export const LESSON_KIND: Readonly<Record<PathSkill, BlockKind>> = {
  listening: 'listen',
  reading: 'read',
  writing: 'write',
  speaking: 'speak',
};

/**
 * Missing skills listed by name before the rest become a count.
 */
export const MISSING_SHOWN = 8;

/** How far the estimated score has come through the current step, 0 to 1. */
export function stepProgress({ score, step }: Pick<StageDetail, 'score' | 'step'>): number {
  // A step of no width would divide by zero.
  if (!score || !step || step.to <= step.from) return 0;
  // In a step from 5 to 5.5, a score of 5.25 gives 0.5.
  return clamp((score.value - step.from) / (step.to - step.from), 0, 1);
}

type ExamNextAction = { kind: 'resume' | 'lesson'; id: string } | { kind: 'diagnostic' };

export function examNext({
  openAttempt,
  score,
  diagnostic,
  lessons,
}: Pick<StageDetail, 'openAttempt' | 'score' | 'diagnostic' | 'lessons'>): ExamNextAction | null {
  // The order is the priority: an unfinished attempt, then a first measurement, then a lesson.
  if (openAttempt) return { kind: 'resume', id: openAttempt.id };
  if (!score && diagnostic) return { kind: 'diagnostic' };
  const lesson = lessons.find(({ state }) => state === 'todo');
  return lesson ? { kind: 'lesson', id: lesson.id } : null;
}
