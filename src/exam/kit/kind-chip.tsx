/*
 * Labels an attempt by its kind: a lesson gets the mode chip, any other kind a pill whose text is
 * looked up under `exam.chip`.
 */
import { useTranslation } from 'react-i18next';
import type { ExamAttempt } from '@/services/http/exam/exam-attempt.records';
import { ModeChip, Pill } from '@/ui';

export function KindChip({ kind }: { kind: ExamAttempt['kind'] }) {
  const { t } = useTranslation();
  if (kind === 'lesson') return <ModeChip mode="luyen" />;
  return <Pill label={t(`exam.chip.${kind}`)} tone="warn" uppercase />;
}
