import { services } from '@/services';
import { hasCode, ServiceError } from '@/services/errors';
import type { ExamSection } from '@/services/http/exam/exam-attempt.records';

/** One section of one attempt. */
export type SectionAddress = { exam: string; attemptId: string; sectionKey: string };

/** Why the gateway refused, where it says more than its code. */
export const reasonOf = (error: unknown) => (error instanceof ServiceError ? error.params.reason : undefined);

/**
 * A rewrite or a retake is granted once. When its answer was lost, the gateway may have graded it all the same: this
 * asks for the section as it stands there. Undefined when the failure leaves no doubt, or the question fails too.
 */
export async function sectionAfterFailure(
  error: unknown,
  { exam, attemptId, sectionKey }: SectionAddress,
): Promise<ExamSection | undefined> {
  const reason = reasonOf(error);
  const isLost = hasCode(error, 'network');
  if (!isLost && reason !== 'rewrite_used' && reason !== 'retake_used') return undefined;
  const attempt = await services.exam.attempt(exam, attemptId).catch(() => undefined);
  return attempt?.sections.find(({ key }) => key === sectionKey);
}
