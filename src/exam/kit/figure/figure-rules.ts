import type { ExamFigure } from '@/services/http/exam/exam-figure.records';
import type { ExamQuestion } from '@/services/http/exam/exam-questions.records';

type FigureQuestion = Pick<ExamQuestion, 'n' | 'label' | 'options' | 'figure'>;

/** What the questions leave on a figure. Answers are by question number. */
export type FigureMarks = {
  questions?: readonly FigureQuestion[];
  answers?: Readonly<Record<string, string>>;
  active?: number | null;
};

/** A question with a figure of its own has nothing to do with that of its part or passage. */
const isAbout = (question: FigureQuestion, figure: ExamFigure) => (question.figure ?? figure) === figure;

/** By label, the number of the question that fills it. */
export const blankNumbers = (figure: ExamFigure, questions: readonly FigureQuestion[]): ReadonlyMap<string, number> =>
  new Map(
    questions.flatMap((question) =>
      question.label && isAbout(question, figure) ? [[question.label, question.n] as const] : [],
    ),
  );

/** The places that a question can pick: labels without a text that are nobody's blank. */
export function letterChoices(figure: ExamFigure, questions: readonly FigureQuestion[] = []) {
  const blanks = blankNumbers(figure, questions);
  return figure.labels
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
  if (!figure || !isAbout(question, figure)) return false;
  if (question.label) return figure.labels.some(({ id }) => id === question.label);
  return question.options.length === 0 && letterChoices(figure, siblings).length > 0;
}

export const figureSummary = ({ title, alt }: ExamFigure) => [title, alt].filter(Boolean).join('. ');
