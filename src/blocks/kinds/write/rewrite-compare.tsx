/*
 * Sets the scores of a first try and its rewrite side by side, overall and by criterion. The
 * criteria of the second result lead: one that the first try alone had gets no row.
 */
import { useTranslation } from 'react-i18next';
import { formatInteger } from '@/core/formatters';
import { textOr } from '@/core/i18n/lookup';
import type { BlockResult } from '@/services/http/path/blocks.records';
import { CriteriaCompare, type CriteriaRow, ScorePair } from '@/ui';
import type { FirstTry } from './write-draft';

export function RewriteCompare({ first, second }: { first: FirstTry; second: BlockResult }) {
  const { t, i18n } = useTranslation();
  // Scores are shares of 1, so 0.75 reads as 75 percent, rounded to a whole number.
  const percent = (share: number) =>
    t('blockWrite.percent', { n: formatInteger(Math.round(share * 100), i18n.language) });

  const rows = (second.feedback?.criteria ?? []).map(({ id, score }): CriteriaRow => {
    const label = textOr(t, `blockWrite.criterion.${id}`, id);
    // A criterion that the first try lacks puts its one score in `first` and leaves the rest null.
    // `delta` stays a share: 0.75 after 0.5 gives 0.25.
    const before = first.criteria.find((criterion) => criterion.id === id);
    return before
      ? { id, label, first: percent(before.score), second: percent(score), delta: score - before.score }
      : { id, label, first: percent(score), second: null, delta: null };
  });
  return (
    <>
      <ScorePair
        first={{ label: t('blockWrite.compare.first'), value: percent(first.score) }}
        second={{ label: t('blockWrite.compare.second'), value: percent(second.score) }}
      />
      {rows.length > 0 && <CriteriaCompare rows={rows} title={t('blockWrite.criteriaTitle')} />}
    </>
  );
}
