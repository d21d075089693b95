import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import type { ExamAttempt } from '@/services/http/exam/exam-attempt.records';
import { examHref } from '../../exam-href';
import { StartControls } from './start-controls';
import { useStartAttempt } from './use-start-attempt';

type UnseenProps = { exam: string; attempt: ExamAttempt; onGoOn: () => void };

/** Lets the learner start over a test whose clock has run without them, or go on with it. */
export function UnseenAttempt({ exam, attempt, onGoOn }: UnseenProps) {
  const { t } = useTranslation();
  const router = useRouter();
  const open = ({ id }: ExamAttempt) => (id === attempt.id ? onGoOn() : router.replace(examHref.attempt(exam, id)));
  const starter = useStartAttempt(exam, attempt.itemId, open, attempt);
  return <StartControls ctl={starter} label={t('exam.pretest.start')} />;
}
