import { failureText } from '@/services/failure-text';

/** In an exam the learner has to hear that their work is safe. */
export const SAFE_WORK = {
  lane_busy: 'exam.errors.busy',
  rate_limited: 'exam.errors.busy',
  network: 'exam.errors.network',
  too_short: 'exam.errors.tooShort',
  audio_quality: 'exam.errors.noSpeech',
  validation_error: 'exam.errors.generic',
  server_error: 'exam.errors.generic',
} as const;

/** To a microphone that can't be had, an exam has one answer. */
const NO_MICROPHONE = 'exam.speaking.mic';

/** What the learner is told of a failed exam operation. */
export const examErrorKey = (error: unknown) => failureText(error, 'grading', SAFE_WORK);

/** What the learner is told of something that didn't load. */
export const loadErrorKey = (error: unknown) => failureText(error, 'loading');

/** What the learner is told of an answer that wasn't recorded. */
export const takeErrorKey = (error: unknown) =>
  failureText(error, 'recording', {
    permission: NO_MICROPHONE,
    unavailable: NO_MICROPHONE,
    silent: NO_MICROPHONE,
    tooShort: 'exam.speaking.tooShort',
    too_short: 'exam.speaking.tooShort',
    audio_quality: 'exam.errors.noSpeech',
  });
