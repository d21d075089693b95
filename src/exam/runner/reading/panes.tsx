/*
 * Provides two panes for reading: the passage with its text, and the question with its input and
 * flag. Both get `answers`, so an answer given in the question pane can appear in the numbered
 * gaps of the passage. A figure is shown by one pane or the other, decided in both by `usesFigure`
 * with the same arguments. Answers and flags aren't kept here but go up through callbacks; the
 * scroll position is written directly into the caller's map.
 */
import { useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { HIDE_ON_DRAG } from '@/platform/text/keyboard-on-drag';
import type { ExamQuestion, ReadingPassage } from '@/services/http/exam/exam-questions.records';
import { Icon, KeyboardScrollView, Text } from '@/ui';
import { spoken } from '@/ui/spoken';
import { touch, usePalette } from '@/ui/theme';
import { usesFigure } from '../../kit/figure/figure-rules';
import { FigureView } from '../../kit/figure/figure-view';
import type { Answers } from '../../kit/question/attempt-answers';
import { QuestionBlock } from '../../kit/question/question-block';
import { GapText, hasGaps } from './gap-text';

type PassagePaneProps = {
  passage: ReadingPassage;
  title: string;
  /**
   * Without it no gap is marked as active, and a figure stays with the passage.
   */
  question?: ExamQuestion;
  answers: Answers;
  /** How far each passage was scrolled. It outlives the pane, which gives way to the grid of questions. */
  offsets: Map<string, number>;
};

export function PassagePane({ passage, title, question, answers, offsets }: PassagePaneProps) {
  const scroller = useRef<ScrollView>(null);
  // A ref, since placing the passage needs no new render. It allows one return per mount.
  const isPlaced = useRef(false);
  // Waits for the content's size, because a scroll before the layout would have nothing to move
  // over. Only the first report counts: a later one, as when an answer lengthens the text, would
  // throw the reader back. A passage left at 400 opens at 400, one that isn't in the map at 0.
  const returnToPlace = () => {
    if (!isPlaced.current) scroller.current?.scrollTo({ y: offsets.get(passage.id) ?? 0, animated: false });
    isPlaced.current = true;
  };
  const { paragraphs, figure, questions } = passage;
  const isFigureInQuestion = question !== undefined && usesFigure(question, figure, questions);
  return (
    // Nothing in it takes the focus, and a keyboard has to scroll it.
    <ScrollView
      ref={scroller}
      onContentSizeChange={returnToPlace}
      onScroll={({ nativeEvent }) => offsets.set(passage.id, nativeEvent.contentOffset.y)}
      scrollEventThrottle={16}
      tabIndex={0}
      contentContainerStyle={styles.pane}
    >
      <Text weight="bold">{title}</Text>
      {paragraphs.map(({ label, text }, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: paragraphs have no ids and never move
        <Text key={place}>
          {label ? <Text weight="bold">{`${label}  `}</Text> : null}
          {hasGaps(text) ? <GapText text={text} questions={questions} answers={answers} active={question?.n} /> : text}
        </Text>
      ))}
      {figure && !isFigureInQuestion && <FigureView figure={figure} questions={questions} answers={answers} />}
    </ScrollView>
  );
}

type QuestionPaneProps = {
  passage: ReadingPassage;
  question: ExamQuestion;
  answers: Answers;
  isFlagged: boolean;
  onAnswer: (n: number, text: string) => void;
  onFlag: (n: number) => void;
};

export function QuestionPane({ passage, question, answers, isFlagged, onAnswer, onFlag }: QuestionPaneProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const { figure, questions } = passage;
  // The question's number is the key for its answer, its flag and the active place in the figure.
  const { n } = question;
  // A set flag names the state, an unset one the action. The spoken label adds the question's
  // number, which the visible text isn't given.
  const flagText = t(isFlagged ? 'exam.reading.flagged' : 'exam.reading.flagAction');
  return (
    <KeyboardScrollView keyboardDismissMode={HIDE_ON_DRAG} contentContainerStyle={styles.pane}>
      {figure && usesFigure(question, figure, questions) && (
        <FigureView figure={figure} questions={questions} answers={answers} active={n} />
      )}
      <QuestionBlock
        question={question}
        value={answers[n] ?? ''}
        onChange={(text) => onAnswer(n, text)}
        figure={figure}
        siblings={questions}
      />
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={spoken(flagText, t('exam.reading.flag', { n }))}
        accessibilityState={{ selected: isFlagged }}
        onPress={() => onFlag(n)}
        style={styles.flag}
      >
        <Icon name="flag" size={18} color={isFlagged ? colors.warn : colors.muted} />
        <Text variant="small" weight="semibold" tone={isFlagged ? 'warn' : 'muted'}>
          {flagText}
        </Text>
      </Pressable>
    </KeyboardScrollView>
  );
}

const styles = StyleSheet.create({
  pane: { gap: 12, paddingVertical: 4 },
  flag: { alignSelf: 'flex-start', minHeight: touch.min, flexDirection: 'row', alignItems: 'center', gap: 6 },
});
