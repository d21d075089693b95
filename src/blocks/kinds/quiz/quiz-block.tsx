/*
 * Shows a quiz block as plain questions: QuestionBlock does the work, with only a hint added here.
 */
import { useTranslation } from 'react-i18next';
import type { BlockKindProps } from '@/block-kit';
import { QuestionBlock } from '../../questions/question-block';

export function QuizBlock({ block, ...host }: BlockKindProps<'quiz'>) {
  const { t } = useTranslation();
  return <QuestionBlock {...host} hint={t('blocks.quiz.hint')} layer={block.layer} questions={block.questions} />;
}
