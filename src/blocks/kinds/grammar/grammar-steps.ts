import { isRecord } from '@/core/is-record';
import type { AnswersByKey } from '@/services/http/path/blocks-attempt.records';
import type { GrammarPoint } from '@/services/http/path/grammar.records';

/** The steps that lead to the result. */
export type GrammarStep = 'see' | 'explain' | 'practice' | 'speak' | 'write';

export type GrammarDraft = {
  step: GrammarStep;
  answers: AnswersByKey;
  /** What is entered for the open exercise. It isn't sent before the learner has had it checked. */
  unchecked?: AnswersByKey;
  spoke: boolean;
  text: string;
};

const textsOf = (saved: unknown): AnswersByKey =>
  Object.fromEntries(
    Object.entries(isRecord(saved) ? saved : {}).filter(
      (entry): entry is [string, string] => typeof entry[1] === 'string',
    ),
  );

export function stepsOf({ exercises, speak, write }: GrammarPoint): GrammarStep[] {
  const steps: GrammarStep[] = ['see', 'explain'];
  if (exercises.length > 0) steps.push('practice');
  if (speak.length > 0) steps.push('speak');
  if (write) steps.push('write');
  return steps;
}

/**
 * A step that the point doesn't have leads to the first one. The answers stay, but for those to exercises that are
 * gone: with one of them the gateway would refuse all.
 */
export function restoreDraft(saved: unknown, point: GrammarPoint): GrammarDraft {
  const draft = isRecord(saved) ? saved : {};
  const answers = Object.entries(textsOf(draft.answers));
  return {
    step: stepsOf(point).find((step) => step === draft.step) ?? 'see',
    answers: Object.fromEntries(answers.filter(([key]) => point.exercises.some(({ id }) => id === key))),
    unchecked: isRecord(draft.unchecked) ? textsOf(draft.unchecked) : undefined,
    spoke: draft.spoke === true,
    text: typeof draft.text === 'string' ? draft.text : '',
  };
}

export const isUntouched = ({ step, answers, text }: GrammarDraft) =>
  step === 'see' && Object.keys(answers).length === 0 && text.trim() === '';
