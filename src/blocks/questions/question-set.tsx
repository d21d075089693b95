/*
 * Draws one card per question and joins three sources by the question's number: the question, the
 * text answered so far, and its result. It holds no state, so an edit goes up through `onChange`.
 */
import { StyleSheet, View } from 'react-native';
import type { AnswersByKey } from '@/services/http/path/blocks-attempt.records';
import type { Question, ResultItem } from '@/services/http/path/path-shared.records';
import { QuestionCard } from './question-card';

type QuestionSetProps = {
  questions: readonly Question[];
  answers: AnswersByKey;
  onChange: (n: number, value: string) => void;
  /** Null until the answers are graded. */
  items: readonly ResultItem[] | null;
  locked?: boolean;
};

/**
 * Result keys are strings: question 3 looks for '3'. If a graded set lacks that key, the card gets
 * `graded` true with a null item.
 */
export function QuestionSet({ questions, answers, onChange, items, locked }: QuestionSetProps) {
  return (
    <View style={styles.set}>
      {questions.map((question) => (
        <QuestionCard
          key={question.n}
          q={question}
          value={answers[question.n] ?? ''}
          onChange={(value) => onChange(question.n, value)}
          item={items?.find(({ key }) => key === String(question.n)) ?? null}
          graded={items !== null}
          locked={locked}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ set: { gap: 12 } });
