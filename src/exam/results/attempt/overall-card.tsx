/*
 * Shows the overall outcome of an attempt in one of two forms. With both a score and a maximum it
 * is a total with its pass mark; otherwise it is a band with its range. Both forms end with the
 * same ruler.
 */
import { useTranslation } from 'react-i18next';
import type { BandEstimate, ExamGoal } from '@/services/http/exam/exam.records';
import { Text } from '@/ui';
import { BandRange } from '../../kit/band/band-range';
import { BandRuler } from '../../kit/band/band-ruler';
import { useBandTexts } from '../../kit/band/use-band-texts';
import { EstimateCard } from '../estimate-card';
import { PassMark } from './pass-mark';

export function OverallCard({ overall, goal }: { overall: BandEstimate; goal: ExamGoal | null }) {
  const { t } = useTranslation();
  const scale = useBandTexts();
  const { profile } = scale;
  const { band, lo, hi, capped, floored, score, max } = overall;
  const ruler = <BandRuler band={band} target={goal?.targetBand ?? null} floor={goal?.floor ?? null} />;

  // A score without its maximum isn't enough for the total and falls back to the band. A score of
  // 0 does count.
  if (score === undefined || max === undefined) {
    return (
      <EstimateCard
        caption={t('exam.band.overall', { context: scale.context })}
        value={band === null ? null : scale.mark(band, capped, floored)}
        missing={t(profile.overall.method === 'sum' ? 'exam.result.noOverallScore' : 'exam.result.noOverall')}
      >
        <BandRange lo={lo} hi={hi} capped={capped} floored={floored} />
        {ruler}
      </EstimateCard>
    );
  }

  const level = band === null ? null : t('exam.result.score.level', { band: scale.band(band) });
  // Where the profile gives levels by skill, a fixed line says so even if there is an overall
  // band. Otherwise the line is left out when the band is null.
  const levelLine = profile.cefrBySkill ? t('exam.result.score.noOverallLevel') : level;
  return (
    <EstimateCard
      caption={t('exam.result.score.title')}
      value={t('exam.result.score.value', { score: scale.score(score), max: scale.score(max) })}
    >
      <PassMark estimate={overall} />
      {levelLine !== null && (
        <Text variant="small" tone="soft">
          {levelLine}
        </Text>
      )}
      {ruler}
    </EstimateCard>
  );
}
