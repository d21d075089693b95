import type { ExamFigure } from '@/services/http/exam/exam-figure.records';
import type { ExamQuestion } from '@/services/http/exam/exam-questions.records';

type FigureQuestion = Pick<ExamQuestion, 'n' | 'label' | 'options'>;

/** What the questions leave on a figure. Answers are by question number. */
export type FigureMarks = {
  questions?: readonly FigureQuestion[];
  answers?: Readonly<Record<string, string>>;
  active?: number | null;
};

/** By label, the number of the question that fills it. */
export const blankNumbers = (questions: readonly FigureQuestion[]): ReadonlyMap<string, number> =>
  new Map(questions.flatMap(({ label, n }) => (label ? [[label, n] as const] : [])));

/** The places that a question can pick: labels without a text that are nobody's blank. */
export function letterChoices({ labels }: ExamFigure, questions: readonly FigureQuestion[] = []) {
  const blanks = blankNumbers(questions);
  return labels
    .filter(({ id, text }) => !text && !blanks.has(id))
    .map(({ id }) => ({ id, text: id }))
    .sort((a, b) => a.id.localeCompare(b.id, 'en', { numeric: true }));
}

/** Whether the question is answered on the figure. Its siblings are all questions shown with that figure. */
export function usesFigure(
  question: FigureQuestion,
  figure: ExamFigure | undefined,
  siblings: readonly FigureQuestion[] = [],
): boolean {
  if (!figure) return false;
  if (question.label) return figure.labels.some(({ id }) => id === question.label);
  return question.options.length === 0 && letterChoices(figure, siblings).length > 0;
}

export const figureSummary = ({ title, alt }: ExamFigure) => [title, alt].filter(Boolean).join('. ');
