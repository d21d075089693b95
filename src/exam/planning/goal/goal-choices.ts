import type { ExamGoal, ExamProfile } from '@/services/http/exam/exam.records';
import { floorsFor, targetBandsOf } from '../../kit/band/band-scale';

/** What the learner has chosen; what is missing takes the exam's default. */
export type GoalChoices = { variant: string; target?: number; floor?: number | 'none' };

export function choicesOf(goal: ExamGoal | null, variants: readonly string[]): GoalChoices {
  const variant = variants.find((id) => id === goal?.variant) ?? variants[0] ?? '';
  return goal ? { variant, target: goal.targetBand, floor: goal.floor ?? 'none' } : { variant };
}

/** The goal that the choices make on this scale. A floor above the target rests until the target rises again. */
export function shownGoal(choices: GoalChoices, profile: ExamProfile) {
  const bands = targetBandsOf(profile);
  const usual = Math.round((bands.length - 1) * 0.7);
  const target = bands.find((band) => band === choices.target) ?? bands[usual] ?? 0;
  const floors = floorsFor(target, profile);
  const wanted = choices.floor ?? bands[Math.max(0, usual - 1)];
  return { variant: choices.variant, target, floors, floor: floors.find((band) => band === wanted) ?? null };
}
