/*
 * Posts a learner's problem report under the wire's snake_case names.
 */
import type { HttpContext } from '../transport/client.types';
import type { ProblemReport } from './report.types';

export type ReportService = { submit: (report: ProblemReport) => Promise<void> };

/**
 * Allows 1 to 60 characters, the first a lowercase letter or a digit.
 */
const UNIT = /^[a-z0-9][a-z0-9_-]{0,59}$/;

export const createHttpReport = ({ api }: HttpContext): ReportService => ({
  // A `unit` that fails the pattern, such as 'Food', becomes undefined and the report still goes
  // out.
  submit: ({ assessmentId, sentenceId, unit, word, ipa, reason }) =>
    api.post(
      '/v1/reports',
      {
        assessment_id: assessmentId,
        sentence_id: sentenceId,
        unit: unit !== undefined && UNIT.test(unit) ? unit : undefined,
        word,
        ipa,
        reason,
      },
      null,
    ),
});
