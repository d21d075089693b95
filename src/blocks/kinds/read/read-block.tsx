/*
 * Shows a text to read above its questions: Passage draws the text, and QuestionBlock does the
 * rest.
 */
import { useTranslation } from 'react-i18next';
import type { BlockKindProps } from '@/block-kit';
import { QuestionBlock } from '../../questions/question-block';
import { Passage, READ_FORMATS } from './passage';

export function ReadBlock({ block, ...host }: BlockKindProps<'read'>) {
  const { t } = useTranslation();
  // A format that isn't in the list, say 'poster', is drawn as an article. The search also narrows
  // the type for Passage.
  const format = READ_FORMATS.find((known) => known === block.format) ?? 'article';
  return (
    <QuestionBlock {...host} hint={t('blocks.read.hint')} layer={block.layer} questions={block.questions}>
      <Passage
        format={format}
        heading={block.heading}
        paragraphs={block.paragraphs}
        label={t(`blocks.readFormat.${format}`)}
      />
    </QuestionBlock>
  );
}
