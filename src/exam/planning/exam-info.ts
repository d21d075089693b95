import type { AsyncState } from '@/core/use-async';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import type { ExamInfo } from '@/services/http/exam/exam.records';

const infoOf = (exam: string, exams: readonly ExamInfo[] | undefined) => exams?.find(({ id }) => id === exam);

/** Fails where the gateway doesn't offer this exam for the target language. */
export async function loadExamInfo(exam: string) {
  const info = infoOf(exam, await services.exam.list());
  if (!info) throw new ServiceError('not_found');
  return info;
}

/**
 * A page about an exam, with the name that the list of exams has for it. The list is an extra: the page fails as soon as
 * that has come and turns out to lack the exam.
 */
export function withExamName<T, Extras extends { exams: ExamInfo[] }>(exam: string, load: AsyncState<T, Extras>) {
  const { exams } = load.extras;
  const name = infoOf(exam, exams)?.name;
  const isMissing = exams !== undefined && name === undefined;
  const page: AsyncState<T, Extras> = isMissing
    ? { ...load, status: 'error', error: new ServiceError('not_found') }
    : load;
  return { page, name };
}
