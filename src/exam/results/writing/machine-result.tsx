/*
 * Shows a task that was marked right or wrong instead of getting a band: the verdict, the
 * learner's text, the right answer if theirs was wrong, and an explanation if there is one.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import type { WritingTaskScore } from '@/services/http/exam/exam-writing.records';
import { Card, Pill, Text } from '@/ui';
import { TaskHeading } from './task-heading';

type MachineResultProps = { n: number; text: string; machine: NonNullable<WritingTaskScore['machine']> };

/** A task that was held against its one right answer. */
export function MachineResult({ n, text, machine: { correct, answer, explain } }: MachineResultProps) {
  const { t, i18n } = useTranslation();
  // Comes as null, as one string or as texts by language. For the last, the app's language is
  // tried first, then English, then the first entry: with `de` and `fr` in that order and the app
  // in `es`, the `de` text is shown.
  const explanation =
    explain === null || typeof explain === 'string'
      ? explain
      : (explain[i18n.language] ?? explain.en ?? Object.values(explain)[0]);

  return (
    <Card style={styles.card}>
      <TaskHeading n={n}>
        <Pill
          label={t(correct ? 'exam.writing.result.machineRight' : 'exam.writing.result.machineWrong')}
          tone={correct ? 'ok' : 'warn'}
        />
      </TaskHeading>
      <Text>{text || t('exam.writing.result.noBand')}</Text>
      {!correct && answer ? (
        <Text weight="semibold" tone="ok">
          {t('exam.writing.result.machineAnswer', { answer })}
        </Text>
      ) : null}
      {explanation ? (
        <Text variant="small" tone="muted">
          {explanation}
        </Text>
      ) : null}
    </Card>
  );
}

const styles = StyleSheet.create({ card: { gap: 8 } });
