import { useTranslation } from 'react-i18next';
import { scaleContext } from '../../kit/band/exam-profile';
import { useBandTexts } from '../../kit/band/use-band-texts';

/** A real exam's certificate may give scores where the app estimates bands. */
export function useScoreTexts() {
  const { t } = useTranslation();
  const { profile, band, score, variant } = useBandTexts();
  const { unit } = profile.scoreScale;
  const format = unit === 'score' ? score : band;
  return {
    variant,
    context: scaleContext(unit),
    value: (value: number | null) => (value === null ? t('exam.band.dash') : format(value)),
  };
}
