import { services } from '@/services';
import { ServiceError } from '@/services/errors';

/** Fails where the gateway doesn't offer this exam for the target language. */
export async function loadExamInfo(exam: string) {
  const info = (await services.exam.list()).find(({ id }) => id === exam);
  if (!info) throw new ServiceError('not_found');
  return info;
}
