/*
 * Shows one grammar exercise: the instruction for its kind, the prompt in the target language, the
 * input that fits `ex.kind`, and feedback once there is a grade. The answer stays with the caller;
 * `value`, `onChange` and `graded` are handed on unchanged.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { getTarget } from '@/core/target';
import { type GrammarExercise, piecesOf } from '@/services/http/path/path-shared.records';
import { Text } from '@/ui';
import type { AnswerProps } from './answer-props';
import { Feedback } from './feedback';
import { Gap } from './gap';
import { Options } from './options';
import { Reorder } from './reorder';

/**
 * For `choose` the text doubles as id and key, so repeated options are dropped first: go, goes, go
 * gives two choices.
 */
export function ExerciseView({ ex, ...answer }: AnswerProps & { ex: GrammarExercise }) {
  const { t } = useTranslation();
  return (
    <View style={styles.exercise}>
      <Text variant="caption" weight="bold" tone="muted">
        {t(`practiceGen.instr.${ex.kind}`)}
      </Text>
      <Text variant="sentence" language={getTarget()}>
        {ex.prompt}
      </Text>
      {ex.kind === 'choose' && (
        <Options {...answer} options={[...new Set(ex.options)].map((text) => ({ id: text, text }))} label={ex.prompt} />
      )}
      {ex.kind === 'reorder' && <Reorder {...answer} pieces={piecesOf(ex)} />}
      {ex.kind === 'transform' && <Gap {...answer} label={ex.prompt} />}
      {answer.graded && <Feedback item={answer.graded} />}
    </View>
  );
}

const styles = StyleSheet.create({ exercise: { gap: 10 } });
