/*
 * Draws one question with its number and stem, and picks the control that answers it. Letters of a
 * figure come first, then options, and a text field takes whatever is left. A figure belonging to
 * the question itself is drawn here and takes the place of the shared one, which is used only to
 * work out letters. The controls get the same `value` and `onChange`, so the caller needn't know
 * which one is shown.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { ExamFigure } from '@/services/http/exam/exam-figure.records';
import type { ExamQuestion } from '@/services/http/exam/exam-questions.records';
import { Text } from '@/ui';
import { letterChoices, usesFigure } from '../figure/figure-rules';
import { FigureView } from '../figure/figure-view';
import { NumberBadge } from '../number-badge';
import { FreeAnswer } from './free-answer';
import { LetterAnswer } from './letter-answer';
import { OptionAnswer } from './option-answer';

type QuestionBlockProps = {
  question: ExamQuestion;
  /**
   * An empty string stands for no answer; several chosen options are one text such as 'A,C'.
   */
  value: string;
  onChange: (answer: string) => void;
  /** The figure of the part or passage, which the section draws. */
  figure?: ExamFigure;
  /** All questions of that part or passage. */
  siblings?: readonly ExamQuestion[];
};

/** One question of a listening part or a reading passage. Whatever its form, the answer is one text. */
export function QuestionBlock({ question, value, onChange, figure, siblings }: QuestionBlockProps) {
  const { t } = useTranslation();
  const { n, label, options } = question;
  const figureInUse = question.figure ?? figure;
  // A question with its own figure is judged alone, since blanks of its siblings lie on another
  // drawing. Without siblings it also stands alone, so the list has at least this question.
  const all = (!question.figure && siblings) || [question];
  // A question with a `label` is itself a blank on the figure and is typed, so it gets no letters.
  // An empty list here hands the choice on to options or free text.
  const letters =
    figureInUse && !label && usesFigure(question, figureInUse, all) ? letterChoices(figureInUse, all) : [];
  const answer = { label: t('exam.question.a11y', { n }), value, onChange };

  return (
    <View style={styles.block}>
      {question.figure && (
        <FigureView figure={question.figure} questions={[question]} answers={{ [n]: value }} active={n} />
      )}
      <View style={styles.head}>
        <NumberBadge n={n} />
        <Text variant="bodyS" style={styles.stem}>
          {question.stem || (label ? t('exam.figure.blankStem', { n }) : '')}
        </Text>
      </View>
      {letters.length > 0 ? (
        <LetterAnswer letters={letters} {...answer} />
      ) : options.length > 0 ? (
        <OptionAnswer question={question} {...answer} />
      ) : (
        <FreeAnswer question={question} {...answer} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: 10 },
  head: { flexDirection: 'row', alignItems: 'flex-start', gap: 10 },
  stem: { flex: 1, marginTop: 2 },
});
