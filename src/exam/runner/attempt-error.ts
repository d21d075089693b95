import { failureText } from '@/services/failure-text';
import { SAFE_WORK } from '../exam-error';

/** What the learner is told of a failed operation within an attempt. One that is gone was started over elsewhere. */
export const attemptErrorKey = (failure: unknown) =>
  failureText(failure, 'grading', { ...SAFE_WORK, not_found: 'exam.attempt.gone' });

export type AttemptErrorKey = ReturnType<typeof attemptErrorKey>;
