/*
 * Draws the numbered cells by which a learner moves among the questions of a section, as one
 * scrolling row and as a wrapping grid with counts above it. Both work out a question's colours
 * from the same answers and flags and pass them to one shared cell, which knows of neither.
 * Answers and flags are looked up by a question's number `n`, while a press reports its place in
 * the list, so the two must not be mixed up.
 */
import { useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View, type ViewStyle } from 'react-native';
import { Pressable } from '@/platform/pressable';
import type { ExamQuestion } from '@/services/http/exam/exam-questions.records';
import { Text } from '@/ui';
import type { TextTone } from '@/ui/text';
import { radii, touch, usePalette } from '@/ui/theme';
import { type Answers, gridCounts, isAnswered } from '../../kit/question/attempt-answers';

/**
 * The row's style and the scroll sum in `showCurrent` both need it. If they differed, the row
 * would be further off with each cell before the current one.
 */
const STRIP_GAP = 6;

type CellsProps = {
  questions: readonly ExamQuestion[];
  answers: Answers;
  flagged: readonly number[];
  /** With the question's place in `questions`. */
  onOpen: (index: number) => void;
};

/** All questions in one row, to move among them. */
export function QuestionStrip({ questions, answers, flagged, current, onOpen }: CellsProps & { current: number }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // Scrolled when the row's content changes size, so at its first layout, and not whenever
  // `current` changes: a tap on a cell doesn't move the row. Up to two cells are left in view
  // before the current one. Index 10 scrolls past 8 cells and their gaps, and indexes 0 to 2 stay
  // at the start.
  const strip = useRef<ScrollView>(null);
  // The grid may have opened a question far along the row.
  const showCurrent = () =>
    strip.current?.scrollTo({ x: Math.max(0, current - 2) * (touch.min + STRIP_GAP), animated: false });
  return (
    <ScrollView
      ref={strip}
      onContentSizeChange={showCurrent}
      horizontal
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.strip}
    >
      {questions.map(({ n }, index) => {
        const isCurrent = index === current;
        const isFlagged = flagged.includes(n);
        // The current cell takes the primary fill instead, so an answer doesn't show on it. A flag
        // does, since the border puts it first.
        const fill = isAnswered(answers, n) ? colors.primarySoft : colors.surface;
        return (
          <Cell
            key={n}
            n={n}
            label={t('exam.reading.goTo', { n })}
            selected={isCurrent}
            tone={isCurrent ? 'onPrimary' : 'ink'}
            look={{
              backgroundColor: isCurrent ? colors.primary : fill,
              borderColor: isFlagged ? colors.warn : isCurrent ? colors.primary : colors.lineStrong,
              borderStyle: isFlagged ? 'dashed' : 'solid',
            }}
            onPress={() => onOpen(index)}
          />
        );
      })}
    </ScrollView>
  );
}

/** All questions at a glance, before submitting. Once `isLocked`, it only tells what is sent. */
export function QuestionGrid({ questions, answers, flagged, onOpen, isLocked }: CellsProps & { isLocked: boolean }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const counts = gridCounts(questions, answers, flagged);
  return (
    <>
      <View style={styles.counts}>
        {(['answered', 'flagged', 'unanswered'] as const).map((kind) => (
          <Text key={kind} variant="small" weight="bold">
            {t(`exam.grid.${kind}`, { count: counts[kind] })}
          </Text>
        ))}
      </View>
      <View style={styles.grid}>
        {questions.map(({ n }, index) => {
          // A flag comes first for the label and the border, an answer for the fill and the text.
          // A flagged question with an answer has the soft fill inside a dashed border.
          const isDone = isAnswered(answers, n);
          const isFlagged = flagged.includes(n);
          return (
            <Cell
              key={n}
              n={n}
              label={t(`exam.grid.${isFlagged ? 'cellFlagged' : isDone ? 'cellDone' : 'cellEmpty'}`, { n })}
              tone={isDone ? 'primary' : 'ink'}
              look={{
                backgroundColor: isDone ? colors.primarySoft : colors.surface,
                borderColor: isFlagged ? colors.warn : isDone ? colors.primary : colors.lineStrong,
                ...(isFlagged && { borderWidth: 2, borderStyle: 'dashed' }),
              }}
              disabled={isLocked}
              onPress={() => onOpen(index)}
            />
          );
        })}
      </View>
      {counts.unanswered > 0 && !isLocked && (
        <Text variant="small" tone="soft">
          {t('exam.grid.leftNote', { count: counts.unanswered })}
        </Text>
      )}
    </>
  );
}

type CellProps = {
  n: number;
  label: string;
  tone: TextTone;
  /**
   * Laid over `styles.cell`, so it can replace what stands there, as the grid does with a border
   * of 2 for a flagged question.
   */
  look: ViewStyle;
  selected?: boolean;
  disabled?: boolean;
  onPress: () => void;
};

function Cell({ n, label, tone, look, selected, disabled, onPress }: CellProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityState={{ selected }}
      disabled={disabled}
      onPress={onPress}
      style={[styles.cell, look]}
    >
      <Text variant="small" weight="bold" tone={tone}>
        {n}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  strip: { gap: STRIP_GAP },
  counts: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16, rowGap: 4 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  cell: {
    width: touch.min,
    height: touch.min,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: radii.md,
  },
});
