import { isRecord } from '@/core/is-record';
import type { AnswersByKey } from '@/services/http/path/blocks-attempt.records';
import type { Question } from '@/services/http/path/path-shared.records';

export const answeredCount = (questions: readonly Question[], answers: AnswersByKey) =>
  questions.filter(({ n }) => answers[n]?.trim()).length;

/** What a draft holds for these questions. The block may have changed since it was written, and a choice be gone. */
export function restoreAnswers(questions: readonly Question[], saved: unknown): AnswersByKey {
  if (!isRecord(saved)) return {};
  return Object.fromEntries(
    questions.flatMap(({ n, options }) => {
      const answer = saved[n];
      const isOffered = !options?.length || options.some(({ id }) => id === answer);
      return typeof answer === 'string' && isOffered ? [[n, answer]] : [];
    }),
  );
}
