/*
 * Lists the questions of a text, each on a card, with the score above them once there is a result.
 * It keeps no answers itself: the values come from the caller by question number, and each change
 * goes back with the same key. Verdicts are matched to the questions by that key too.
 */
import { useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import type { BlockResult } from '@/services/http/path/blocks.records';
import type { Question } from '@/services/http/path/path-shared.records';
import { Card, Text, useRevealView } from '@/ui';
import { QuestionView } from '../../exercises/question-view';

type QuestionsProps = {
  questions: Question[];
  answers: Readonly<Record<string, string>>;
  onAnswer: (key: string, answer: string) => void;
  result: BlockResult | null;
};

export function Questions({ questions, answers, onAnswer, result }: QuestionsProps) {
  const { t } = useTranslation();
  return (
    <>
      <Text variant="h3" accessibilityRole="header">
        {t('library.questions')}
      </Text>
      {result && <Score result={result} />}
      {questions.map((question) => {
        // Numbers become text here because the key of a graded item is compared with `===`, which
        // never finds 2 equal to "2".
        const key = String(question.n);
        return (
          <Card key={key}>
            <QuestionView
              q={question}
              value={answers[key] ?? ''}
              onChange={(answer) => onAnswer(key, answer)}
              graded={result?.items.find((item) => item.key === key) ?? null}
            />
          </Card>
        );
      })}
    </>
  );
}

/** It turns up above the questions while the learner is at their end, so it brings itself into view. */
function Score({ result: { items, passed } }: { result: BlockResult }) {
  const { t } = useTranslation();
  const reveal = useRevealView();
  // The view can be brought into sight only when it has been laid out, hence the call from
  // `onLayout`. `collapsable={false}` keeps a native view behind the ref; Android may otherwise
  // flatten a view that only does layout.
  const view = useRef<View>(null);
  return (
    <View ref={view} collapsable={false} onLayout={() => reveal(view.current)}>
      <Card aria-live="polite">
        <Text variant="h3" tone={passed ? 'ok' : 'ink'}>
          {t('library.score', { right: items.filter(({ correct }) => correct).length, total: items.length })}
        </Text>
      </Card>
    </View>
  );
}
