import type { TFunction } from 'i18next';
import type { ExamHome } from '@/services/http/exam/exam.records';
import { examHref } from '../exam-href';

/** To the choice of level checks, or straight to the only one. Null where the exam has none. */
export function levelCheckHref(exam: string, { diagnostics, diagnostic: { itemId } }: ExamHome, t: TFunction) {
  if (diagnostics.length > 0) return examHref.level(exam);
  return itemId ? examHref.pretest(exam, itemId, t('exam.diagnostic.title'), null) : null;
}
