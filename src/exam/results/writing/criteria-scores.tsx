/*
 * Turns a writing task's criterion scores into the rows of a comparison, with the first version
 * beside the rewrite once there is a second grading.
 */
import { useTranslation } from 'react-i18next';
import { textOr } from '@/core/i18n/lookup';
import type { WritingTaskScore } from '@/services/http/exam/exam-writing.records';
import { CriteriaCompare } from '@/ui';
import { useBandTexts } from '../../kit/band/use-band-texts';

export function CriteriaScores({ criteria, compare }: Pick<WritingTaskScore, 'criteria' | 'compare'>) {
  const { t } = useTranslation();
  const scale = useBandTexts();
  const before = compare?.first.criteria ?? criteria;
  const after = compare?.second.criteria;

  const rows = Object.keys(criteria ?? {}).map((id) => {
    const first = before?.[id] ?? 0;
    // Null means that there is no second grading, while a criterion missing from one counts as 0:
    // after a first score of 6 its delta is -6, unless the comparison brings its own.
    const second = after ? (after[id] ?? 0) : null;
    return {
      id,
      label: textOr(t, `exam.criteria.${id}`, id),
      first: scale.criterion(first, 'writing'),
      second: second === null ? null : scale.criterion(second, 'writing'),
      delta: second === null ? null : (compare?.delta?.[id] ?? second - first),
    };
  });
  return rows.length > 0 && <CriteriaCompare rows={rows} title={t('exam.writing.result.criteriaTitle')} />;
}
