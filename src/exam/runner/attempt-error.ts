import { errorCodeOf } from '@/services/errors';
import { type ExamErrorKey, examErrorKey } from '../exam-error';

export type AttemptErrorKey = ExamErrorKey | `exam.attempt.${'closed' | 'gone'}`;

/** What the learner is told of a failed operation within an attempt. */
export function attemptErrorKey(failure: unknown): AttemptErrorKey {
  const code = errorCodeOf(failure);
  if (code === 'section_closed') return 'exam.attempt.closed';
  // It was started over, from another device or tab.
  return code === 'not_found' ? 'exam.attempt.gone' : examErrorKey(failure);
}
