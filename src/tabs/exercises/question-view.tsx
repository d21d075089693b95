/*
 * Draws one question: its numbered stem, then the options if it has any, else a gap to fill, and
 * the feedback once it is graded. The answer props pass through unchanged to the chosen input, so
 * the value stays with the caller.
 */
import { StyleSheet, View } from 'react-native';
import { getTarget } from '@/core/target';
import type { Question } from '@/services/http/path/path-shared.records';
import { Text } from '@/ui';
import type { AnswerProps } from './answer-props';
import { Feedback } from './feedback';
import { Gap } from './gap';
import { Options } from './options';

export function QuestionView({ q, ...answer }: AnswerProps & { q: Question }) {
  const { graded } = answer;
  const options = q.options ?? [];
  // Without a stem the number names the input, so question 3 is labelled "3".
  const label = q.stem || String(q.n);
  return (
    <View style={styles.question}>
      {q.stem ? <Text weight="semibold" language={getTarget()}>{`${q.n}. ${q.stem}`}</Text> : null}
      {options.length > 0 ? <Options {...answer} options={options} label={label} /> : <Gap {...answer} label={label} />}
      {graded && <Feedback item={graded} answerLabel={options.find(({ id }) => id === graded.answer)?.text || null} />}
    </View>
  );
}

const styles = StyleSheet.create({ question: { gap: 10 } });
