import type { ExamQuestion } from '@/services/http/exam/exam-questions.records';
import { idsOfAnswer } from './multi-answer';

/**
 * An answer as the learner saw it. Options are stored by their ids, which the test never shows: one id, several
 * between commas, or alternatives between slashes. Anything else was typed, or is a letter on a figure.
 */
export function answerInWords(answer: string, question: Pick<ExamQuestion, 'options'> | undefined): string {
  const options = question?.options ?? [];
  const wordsOf = (id: string) => {
    // Answers are marked without regard to case, so a key needn't keep that of its option.
    const option =
      options.find((known) => known.id === id) ?? options.find((known) => known.id.toLowerCase() === id.toLowerCase());
    return option && (option.text || option.imageAlt || option.id);
  };
  const alternatives = answer.split('/').map((ids) => idsOfAnswer(ids).map(wordsOf));
  const areOptions = alternatives.every((chosen) => chosen.length > 0 && chosen.every(Boolean));
  return wordsOf(answer.trim()) ?? (areOptions ? alternatives.map((chosen) => chosen.join('; ')).join(' / ') : answer);
}
