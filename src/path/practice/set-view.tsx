/*
 * Lays out a practice set: the passage if there is one, then its questions or its exercises as
 * cards. It holds no state: the answers and the result come in from outside, and a change goes out
 * through onAnswer under the key of its item.
 */
import { StyleSheet } from 'react-native';
import { getTarget } from '@/core/target';
import type { BlockResult } from '@/services/http/path/blocks.records';
import type { AnswersByKey } from '@/services/http/path/blocks-attempt.records';
import type { PracticeSet } from '@/services/http/path/practice-gen.records';
import { ExerciseView, QuestionView } from '@/tabs';
import { Card, Text } from '@/ui';
import { ReportLink, type Reports } from './reports';

type SetViewProps = {
  set: PracticeSet;
  answers: AnswersByKey;
  result: BlockResult | null;
  onAnswer: (key: string, text: string) => void;
  reports: Reports;
};

export function SetView({ set, answers, result, onAnswer, reports }: SetViewProps) {
  // Builds the props that questions and exercises have in common. The key has to be the one the
  // result uses: the question's number as a string, so 3 becomes "3", or the exercise's id. Before
  // a result, or where it has no such item, graded is null.
  const answerTo = (key: string) => ({
    value: answers[key] ?? '',
    onChange: (text: string) => onAnswer(key, text),
    graded: result?.items.find((item) => item.key === key) ?? null,
  });
  // After the check, questions share one report link under the id of the set, while an exercise
  // has its own.
  return (
    <>
      {set.passage && <Passage {...set.passage} />}
      {set.kind === 'questions' ? (
        <>
          {set.questions.map((question) => (
            <Card key={question.n}>
              <QuestionView q={question} {...answerTo(String(question.n))} />
            </Card>
          ))}
          {result && <ReportLink itemId={set.setId} reports={reports} />}
        </>
      ) : (
        set.exercises.map((exercise) => (
          <Card key={exercise.id}>
            <ExerciseView ex={exercise} {...answerTo(exercise.id)} />
            {result && <ReportLink itemId={exercise.id} reports={reports} />}
          </Card>
        ))
      )}
    </>
  );
}

/**
 * Paragraphs are keyed by their place, as two may have the same text. The target language is
 * passed along with the texts.
 */
function Passage({ heading, paragraphs }: NonNullable<PracticeSet['passage']>) {
  return (
    <Card style={styles.passage}>
      {heading ? (
        <Text variant="h3" accessibilityRole="header" language={getTarget()}>
          {heading}
        </Text>
      ) : null}
      {[...paragraphs.entries()].map(([place, { text }]) => (
        <Text key={place} language={getTarget()}>
          {text}
        </Text>
      ))}
    </Card>
  );
}

const styles = StyleSheet.create({ passage: { gap: 10 } });
