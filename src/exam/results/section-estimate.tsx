import { useTranslation } from 'react-i18next';
import { BandRange } from '../kit/band/band-range';
import { useBandTexts } from '../kit/band/use-band-texts';
import { EstimateCard } from './estimate-card';
import { useScoreText } from './use-score-text';

type SectionEstimateProps = { score?: number; band: number | null; lo: number | null; hi: number | null };

/** What a writing or a speaking section was worth: a score where the exam counts in scores, else a band. */
export function SectionEstimate({ score, band, lo, hi }: SectionEstimateProps) {
  const { t } = useTranslation();
  const scale = useBandTexts();
  const scoreText = useScoreText();
  const hasScore = score !== undefined;
  const write = (known: number) => (hasScore ? scoreText(score) : scale.band(known));
  return (
    <EstimateCard
      caption={hasScore ? t('exam.band.estimateScore') : t('exam.band.estimate', { context: scale.context })}
      value={band === null ? null : write(band)}
      missing={t('exam.review.bandHidden')}
    >
      {!hasScore && <BandRange lo={lo} hi={hi} />}
    </EstimateCard>
  );
}
