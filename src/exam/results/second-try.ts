import { services } from '@/services';
import { leavesDoubt, ServiceError } from '@/services/errors';
import type { ExamSection } from '@/services/http/exam/exam-attempt.records';

/** One section of one attempt. */
export type SectionAddress = { exam: string; attemptId: string; sectionKey: string };

/** Why the gateway refused, where it says more than its code. */
export const reasonOf = (error: unknown) => (error instanceof ServiceError ? error.params.reason : undefined);

/** The section as it stands at the gateway; undefined when that can't be asked. */
export async function sectionNow({ exam, attemptId, sectionKey }: SectionAddress): Promise<ExamSection | undefined> {
  const attempt = await services.exam.attempt(exam, attemptId).catch(() => undefined);
  return attempt?.sections.find(({ key }) => key === sectionKey);
}

/** A rewrite or a retake is granted once. After these failures the gateway may have graded one all the same. */
export const mayBeUsed = (error: unknown) =>
  leavesDoubt(error) || reasonOf(error) === 'rewrite_used' || reasonOf(error) === 'retake_used';
