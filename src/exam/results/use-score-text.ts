import { useTranslation } from 'react-i18next';
import { DEFAULT_EXAM_PROFILE } from '@/services/http/exam/exam.records';
import { useBandTexts } from '../kit/band/use-band-texts';

/**
 * Writes one skill's score over the most that it can be. The profile that stands in for an exam's own ends at 9, so
 * until that has come the maximum is the one sent with the score, or none.
 */
export function useScoreText() {
  const { t } = useTranslation();
  const scale = useBandTexts();
  return (score: number, sentMax?: number) => {
    const max = scale.profile === DEFAULT_EXAM_PROFILE ? sentMax : scale.profile.scoreScale.max;
    if (max === undefined) return scale.score(score);
    return t('exam.result.score.value', { score: scale.score(score), max: scale.score(max) });
  };
}
