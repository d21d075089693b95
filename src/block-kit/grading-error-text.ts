import { ServiceError } from '@/services/errors';

type ErrorText = {
  key: 'blockWrite.tooShort' | 'blockWrite.needsMore' | 'errors.lane_busy' | 'blockWrite.failed';
  params: Readonly<Record<string, unknown>>;
};

/** What to tell a learner whose answer wasn't graded. `counted` is its length in words, as the app showed it. */
export function errorText(error: unknown, counted = 0): ErrorText {
  if (error instanceof ServiceError) {
    if (error.code === 'too_short') {
      const min = error.params.min_words ?? 1;
      // Where words aren't set apart by spaces, the gateway counts them differently.
      return { key: counted >= Number(min) ? 'blockWrite.needsMore' : 'blockWrite.tooShort', params: { min } };
    }
    if (error.code === 'lane_busy') return { key: 'errors.lane_busy', params: {} };
  }
  return { key: 'blockWrite.failed', params: {} };
}
