/*
 * Turns an error from grading into a translation key and the values that its text needs.
 */
import { ServiceError } from '@/services/errors';

type ErrorText = {
  key: 'blockWrite.tooShort' | 'errors.lane_busy' | 'blockWrite.failed';
  params: Readonly<Record<string, unknown>>;
};

/** What to tell a learner whose answer wasn't graded. */
export function errorText(error: unknown): ErrorText {
  if (error instanceof ServiceError) {
    // Without `min_words` the text names 1; a 0 would be kept, as `??` replaces just null and
    // undefined.
    if (error.code === 'too_short') return { key: 'blockWrite.tooShort', params: { min: error.params.min_words ?? 1 } };
    if (error.code === 'lane_busy') return { key: 'errors.lane_busy', params: {} };
  }
  return { key: 'blockWrite.failed', params: {} };
}
