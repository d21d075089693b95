/*
 * Writes the pass mark and, where it is known, the verdict on it as one small line of text.
 */
import { useTranslation } from 'react-i18next';
import type { BandEstimate } from '@/services/http/exam/exam.records';
import { Text } from '@/ui';
import { useBandTexts } from '../../kit/band/use-band-texts';

/** The score that passes, where the exam has one, and whether it was reached. */
export function PassMark({ estimate: { passMark, reachedMark } }: { estimate: BandEstimate }) {
  const { t } = useTranslation();
  const scale = useBandTexts();
  // Tests the type and not the truth of the value, so a pass mark of 0 is still shown.
  if (typeof passMark !== 'number') return null;
  // Used below just for a boolean reachedMark; without one the mark stands alone.
  const verdict = t(reachedMark ? 'exam.result.score.above' : 'exam.result.score.below');
  return (
    <Text variant="small" tone="soft">
      {t('exam.result.score.mark', { mark: scale.score(passMark) })}
      {typeof reachedMark === 'boolean' && ` ${verdict}`}
    </Text>
  );
}
