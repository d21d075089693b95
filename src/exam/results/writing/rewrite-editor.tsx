import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { services } from '@/services';
import type { ExamSection } from '@/services/http/exam/exam-attempt.records';
import type { WritingTask, WritingTaskScore } from '@/services/http/exam/exam-writing.records';
import { Button, Card, Text, TextField } from '@/ui';
import { examErrorKey } from '../../exam-error';
import { ErrorNote } from '../../kit/error-note';
import { GradingProgress } from '../../kit/grading-progress';
import { lengthOf } from '../../kit/question/attempt-answers';
import { reasonOf, type SectionAddress, sectionAfterFailure } from '../second-try';

const LEAST_WORDS = 20;
const REFUSALS = ['rewrite_used', 'rewrite_off', 'rewrite_not_ready'] as const;

function problemOf(error: unknown) {
  const refusal = REFUSALS.find((reason) => reason === reasonOf(error));
  return refusal ? (`exam.writing.result.err.${refusal}` as const) : examErrorKey(error);
}

async function sendRewrite(address: SectionAddress, taskId: string, text: string) {
  const { exam, attemptId, sectionKey } = address;
  const gradeIn = (section: ExamSection | undefined) =>
    section?.skill === 'writing' ? section.score?.tasks.find(({ id }) => id === taskId) : undefined;
  try {
    const { sections } = await services.exam.rewriteWriting(exam, attemptId, sectionKey, taskId, text);
    return gradeIn(sections.find(({ key }) => key === sectionKey));
  } catch (error) {
    const grade = gradeIn(await sectionAfterFailure(error, address));
    if (grade?.rewrite) return grade;
    throw error;
  }
}

type RewriteEditorProps = {
  address: SectionAddress;
  task: WritingTask | undefined;
  grade: WritingTaskScore;
  /** With the task's new grade, when a rewrite was sent. */
  onClose: (rewritten?: WritingTaskScore) => void;
};

export function RewriteEditor({ address, task, grade, onClose }: RewriteEditorProps) {
  const { t } = useTranslation();
  const [text, setText] = useState(task?.text ?? '');
  const [problem, setProblem] = useState<ReturnType<typeof problemOf> | null>(null);
  const [isSending, setSending] = useState(false);
  const isUnderWay = useRef(false);

  const countsCharacters = task?.countUnit === 'characters';
  const count = lengthOf(text, task?.countUnit);
  const least = countsCharacters ? (task.minUnits ?? 1) : LEAST_WORDS;
  const fixes = grade.errors.map(({ wrong, fix }, index) =>
    t('blockWrite.fixLine', { n: index + 1, wrong, right: fix }),
  );

  async function send() {
    if (isUnderWay.current) return;
    isUnderWay.current = true;
    setSending(true);
    setProblem(null);
    try {
      onClose(await sendRewrite(address, grade.id, text.trim()));
    } catch (error) {
      setProblem(problemOf(error));
    }
    isUnderWay.current = false;
    setSending(false);
  }

  return (
    <View style={styles.editor}>
      {fixes.length > 0 && (
        <Card tone="soft" radius="lg" padding={12}>
          <Text variant="small">{fixes.join('\n')}</Text>
        </Card>
      )}
      <TextField
        accessibilityLabel={t('exam.writing.result.editor')}
        multiline
        autoFocus
        autoCorrect={false}
        spellCheck={false}
        readOnly={isSending}
        value={text}
        onChangeText={setText}
        style={styles.field}
      />
      <Text variant="caption" tone="muted" aria-live="polite">
        {t(countsCharacters ? 'exam.writing.result.chars' : 'exam.writing.result.words', { count })}
      </Text>
      {isSending && <GradingProgress />}
      {problem && <ErrorNote error={problem} />}
      <Button
        label={t(isSending ? 'blockWrite.grading' : 'blockWrite.submitRewrite')}
        disabled={isSending || count < least}
        onPress={() => void send()}
      />
      <Button label={t('exam.writing.result.cancel')} variant="text" size="sm" disabled={isSending} onPress={onClose} />
    </View>
  );
}

const styles = StyleSheet.create({
  editor: { gap: 12 },
  // On a phone it would grow with the essay, until the fixes above it and its own caret are off the screen.
  field: { height: 260, padding: 14, fontSize: 16, lineHeight: 24, textAlignVertical: 'top' },
});
