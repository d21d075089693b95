import { services } from '@/services';

/** Undefined where the gateway doesn't offer this exam for the target language. */
export const loadExamInfo = async (exam: string) => (await services.exam.list()).find(({ id }) => id === exam);
