import { errorCodeOf, type ServiceErrorCode } from '@/services/errors';

export type ExamErrorKey =
  `exam.errors.${'busy' | 'network' | 'tooShort' | 'noSpeech' | 'grading' | 'generic' | 'unknown'}`;

const ERROR_KEYS: Partial<Record<ServiceErrorCode, ExamErrorKey>> = {
  lane_busy: 'exam.errors.busy',
  rate_limited: 'exam.errors.busy',
  network: 'exam.errors.network',
  too_short: 'exam.errors.tooShort',
  audio_quality: 'exam.errors.noSpeech',
  grading_in_progress: 'exam.errors.grading',
};

/** What the learner is told of a failed exam operation. */
export function examErrorKey(error: unknown): ExamErrorKey {
  const code = errorCodeOf(error);
  return (code && ERROR_KEYS[code]) ?? 'exam.errors.generic';
}

/** What the learner is told of something that didn't load. */
export const loadErrorKey = (error: unknown) =>
  errorCodeOf(error) === 'not_found' ? 'exam.errors.unknown' : 'common.loadFailed';
