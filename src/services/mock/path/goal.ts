/*
 * Keeps one learner's goal and stage in memory and shows them laid over the sample's goal. A save
 * merges the input with what was saved before, then returns the fresh view together with the stage
 * change that the input would bring. Nothing is saved at first, and until then the view is the
 * sample's and minutes is null.
 */
import * as v from 'valibot';
import { goalResponse, type PathGoal, type PathGoalInput } from '../../http/path/path.records';
import { pathSample } from './sample';

const GOAL_KINDS = ['work', 'study', 'travel', 'daily', 'exam'];
const VARIANTS = ['academic', 'general_training'] as const;
/** From this declared score on, a learner belongs in the exam stage. */
const SPLIT_SCORE = 5;

/**
 * Thirteen half steps from 3: 3, 3.5, 4 and so on up to 9.
 */
const scoreOptions = () => Array.from({ length: 13 }, (_, step) => 3 + step / 2);

type SavedGoal = Pick<PathGoal, 'exam' | 'minutes' | 'goal' | 'targetScore' | 'declaredScore' | 'variant'>;

/** What isn't given stays as it was; null clears it. */
const keptUnless = <Value>(given: Value | null | undefined, before: Value | null | undefined) =>
  given === undefined ? (before ?? null) : given;

export function createMockGoal() {
  // Spreading null adds no fields, so the view needs no special case before the first save.
  let saved: SavedGoal | null = null;
  let stage = 'foundation';

  function view(): PathGoal {
    const goal = { ...v.parse(goalResponse, pathSample().goal), ...saved };
    return {
      ...goal,
      goal: goal.goal || (goal.exam ? 'exam' : null),
      goals: [...GOAL_KINDS],
      scoreOptions: goal.exam ? scoreOptions() : [],
      examScores: Object.fromEntries(goal.exams.map(({ id }) => [id, scoreOptions()])),
      examVariants: Object.fromEntries(goal.exams.map(({ id }) => [id, [...VARIANTS]])),
      variant: goal.exam ? (goal.variant ?? VARIANTS[0]) : null,
    };
  }

  // A confirmed change moves the stage before the comparison, so it returns null, as does a score
  // that fits the present stage. From 'foundation', 4.5 proposes 'core' and 5 proposes 'goal';
  // 'foundation' itself is never proposed.
  function changeStage({ exam, declaredScore, confirmStage }: PathGoalInput) {
    if (!exam || !declaredScore) return null;
    const to = declaredScore.value < SPLIT_SCORE ? 'core' : 'goal';
    if (confirmStage) stage = to;
    return to === stage ? null : { from: stage, to };
  }

  function save(input: PathGoalInput): PathGoal {
    const { exam, minutes, declaredScore } = input;
    // The && passes undefined and null through unchanged, which keptUnless needs to tell "not
    // given" from "clear it".
    const declared = declaredScore && { value: declaredScore.value, takenAt: declaredScore.takenAt ?? null };
    // Null clears the goal, the target score and the declared score, but for the variant it counts
    // as not given. A saved variant belongs to its exam and is dropped when the exam changes.
    saved = {
      exam,
      minutes,
      goal: keptUnless(input.goal, saved?.goal),
      targetScore: keptUnless(input.targetScore, saved?.targetScore),
      declaredScore: keptUnless(declared, saved?.declaredScore),
      variant: input.variant ?? (saved?.exam === exam ? saved.variant : null),
    };
    return { ...view(), stageChange: changeStage(input) };
  }

  return { view, save, minutes: () => saved?.minutes ?? null };
}
