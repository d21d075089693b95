import { ownMember } from '@/core/own-member';
import type { Goal } from '@/core/storage';
import { examScoresOf, type PathGoal, type PathGoalInput } from '@/services/http/path/path.records';

const KNOWN_GOALS = ['exam', 'work', 'study', 'travel', 'daily'] as const;

/** What the form holds. `declared` is a real exam score, as it is typed. */
export type GoalValues = {
  kind: string | null;
  exam: string | null;
  variant: string | null;
  target: number | null;
  declared: string;
  minutes: number;
};

export const goalKinds = ({ goals }: PathGoal) => KNOWN_GOALS.filter((kind) => goals.includes(kind));

export function optionsFor(exam: string | null, goal: PathGoal): readonly number[] {
  if (!exam) return [];
  return ownMember(examScoresOf(goal), exam) ?? (exam === goal.exam ? goal.scoreOptions : []);
}

export const variantsOf = (exam: string | null, goal: PathGoal) => (exam && ownMember(goal.examVariants, exam)) || [];

export const recordedVariant = (exam: string | null, goal: PathGoal) => (exam === goal.exam ? goal.variant : null);

const variantAtStart = (exam: string | null, goal: PathGoal) =>
  recordedVariant(exam, goal) ?? variantsOf(exam, goal)[0] ?? null;

function defaultTarget(options: readonly number[], current: number | null): number | null {
  if (current !== null && options.includes(current)) return current;
  return options[Math.floor(options.length / 2)] ?? null;
}

/** Null for an empty text, NaN for one that is no score. */
export function parseScore(text: string): number | null {
  const plain = text.trim().replace(',', '.');
  if (plain === '') return null;
  return /^\d{1,4}(\.\d{1,2})?$/.test(plain) ? Number(plain) : Number.NaN;
}

export const declaredValid = (score: number | null, options: readonly number[]) =>
  score === null || (score >= Math.min(...options) && score <= Math.max(...options));

/** A score belongs to its exam: every other exam starts without one. */
const recordedScore = (exam: string | null, goal: PathGoal) =>
  exam === goal.exam ? (goal.declaredScore?.value ?? null) : null;

export const valuesOf = (goal: PathGoal): GoalValues => ({
  kind: goal.goal ?? (goal.exam ? 'exam' : null),
  exam: goal.exam,
  variant: variantAtStart(goal.exam, goal),
  target: goal.targetScore,
  declared: String(goal.declaredScore?.value ?? ''),
  minutes: goal.minutes,
});

export const withExam = (
  values: GoalValues,
  exam: string | null,
  goal: PathGoal,
  wantedTarget = exam === goal.exam ? goal.targetScore : null,
): GoalValues => ({
  ...values,
  kind: 'exam',
  exam,
  variant: variantAtStart(exam, goal),
  target: defaultTarget(optionsFor(exam, goal), wantedTarget),
  declared: exam === values.exam ? values.declared : String(recordedScore(exam, goal) ?? ''),
});

export function withKind(values: GoalValues, kind: string, goal: PathGoal): GoalValues {
  if (kind !== 'exam') return { ...values, kind, exam: null, target: null };
  return withExam(values, values.exam ?? goal.exams[0]?.id ?? null, goal, goal.targetScore);
}

/** A new learner has said in the onboarding what they learn for, and isn't asked again. */
export const withKnownKind = (values: GoalValues, told: Goal, goal: PathGoal): GoalValues =>
  values.kind === null && goalKinds(goal).includes(told) ? { ...values, kind: told } : values;

/**
 * What a save sends. The score and the test type go out only as a change, where null clears the score. `sentBefore`
 * are the saves that the gateway may have taken since `goal` was loaded: what they changed is said again.
 */
export function goalInput(
  values: GoalValues,
  goal: PathGoal,
  sentBefore: readonly PathGoalInput[] = [],
): PathGoalInput {
  const { kind, exam, variant, target, minutes } = values;
  const input: PathGoalInput = { exam, minutes, ...(kind !== null && { goal: kind }) };
  if (!exam) return input;
  const isInDoubt = (field: 'declaredScore' | 'variant') =>
    sentBefore.some((sent) => sent.exam !== exam || field in sent);

  if (target !== null) input.targetScore = target;
  const score = parseScore(values.declared);
  const isNewScore = score === null ? goal.declaredScore !== null : score !== recordedScore(exam, goal);
  if (isNewScore || isInDoubt('declaredScore')) input.declaredScore = score === null ? null : { value: score };
  const isOffered = variant !== null && variantsOf(exam, goal).includes(variant);
  if (isOffered && (variant !== variantAtStart(exam, goal) || isInDoubt('variant'))) input.variant = variant;
  return input;
}

export function isChanged(values: GoalValues, goal: PathGoal): boolean {
  const { kind, exam, minutes, target } = values;
  const input = goalInput(values, goal);
  if (kind !== goal.goal || exam !== goal.exam || minutes !== goal.minutes) return true;
  return (exam !== null && target !== goal.targetScore) || 'declaredScore' in input || 'variant' in input;
}

/** Without an exam the score isn't sent, and can't stand in the way. */
export const isComplete = ({ kind, exam, declared }: GoalValues, goal: PathGoal) =>
  exam ? declaredValid(parseScore(declared), optionsFor(exam, goal)) : kind !== 'exam';
