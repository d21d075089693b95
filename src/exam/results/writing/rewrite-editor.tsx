/*
 * Lets the learner rewrite a graded task below a list of its fixes, and hands the new grade to the
 * parent when the answer arrives. What is typed is stored at each change, so a visit that breaks
 * off loses nothing, and a rewrite that was already sent is followed on mounting instead of being
 * sent twice. Sending and picking up both go through `follow`, so they share one busy state and
 * one failure. Closing without an argument means that the learner cancelled.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { WritingTask, WritingTaskScore } from '@/services/http/exam/exam-writing.records';
import { useLossQuestion } from '@/shell/navigation/way-out';
import { useAction } from '@/shell/use-action';
import { Button, Card, Text, TextField } from '@/ui';
import { examErrorKey } from '../../exam-error';
import { ErrorNote } from '../../kit/error-note';
import { GradingProgress } from '../../kit/grading-progress';
import { lengthOf } from '../../kit/question/attempt-answers';
import { reasonOf, type SectionAddress } from '../second-try';
import { begunRewrite, forgetRewrite, keepTyped, type Rewritten, sendRewrite } from './send-rewrite';

const LEAST_WORDS = 20;
const REFUSALS = ['rewrite_used', 'rewrite_off', 'rewrite_not_ready'] as const;

/**
 * A refusal gets its own text under a key built from the reason, so a new entry in `REFUSALS`
 * needs a translation too. Other errors get the exam's usual texts.
 */
function problemOf(error: unknown) {
  const refusal = REFUSALS.find((reason) => reason === reasonOf(error));
  return refusal ? (`exam.writing.result.err.${refusal}` as const) : examErrorKey(error);
}

type RewriteEditorProps = {
  address: SectionAddress;
  task: WritingTask | undefined;
  grade: WritingTaskScore;
  /** With the task's new grade, when a rewrite was sent. */
  onClose: (rewritten?: Rewritten) => void;
};

export function RewriteEditor({ address, task, grade, onClose }: RewriteEditorProps) {
  const { t } = useTranslation();
  // Read once, because typing and sending change what is kept, while this has to stay what the
  // visit started with.
  const [begun] = useState(() => begunRewrite(address, grade.id));
  const [text, setText] = useState(begun?.text ?? task?.text ?? '');
  // When an earlier visit's rewrite was sent, for the progress display. A new send clears it, so
  // that its wait isn't taken for the old one.
  const [waitsSince, setWaitsSince] = useState(begun?.since);
  const { busy: isSending, failure, run } = useAction();
  const askBeforeLoss = useLossQuestion();

  const countsCharacters = task?.countUnit === 'characters';
  const count = lengthOf(text, task?.countUnit);
  // Counted in words, 19 keep the submit button disabled and 20 enable it. A task counted in
  // characters brings its own minimum, or needs 1.
  const least = countsCharacters ? (task.minUnits ?? 1) : LEAST_WORDS;
  const fixes = grade.errors.map(({ wrong, fix }, index) =>
    t('blockWrite.fixLine', { n: index + 1, wrong, right: fix }),
  );

  // `onClose` comes after the await, so a failed answer leaves the editor open with its text.
  const follow = (answer: () => Promise<Rewritten>) => void run('exam.rewrite', async () => onClose(await answer()));
  const followSent = useEffectEvent(() => {
    const answer = begun?.answer;
    if (answer) follow(() => answer);
  });
  useEffect(() => followSent(), []);
  // The field is read-only while a rewrite is being sent. That matters here, as `keepTyped` also
  // forgets the answer under way.
  const type = (typed: string) => {
    setText(typed);
    keepTyped(address, grade.id, typed);
  };
  const send = () => {
    setWaitsSince(undefined);
    follow(() => sendRewrite(address, grade.id, text.trim()));
  };
  // Drops the stored text as well, or the next visit would open the editor with it again.
  const cancel = () => {
    forgetRewrite(address, grade.id);
    onClose();
  };
  // Asks only if there is something to lose. The comparison is exact, so one added space counts as
  // a change.
  const askToCancel = () =>
    text === (task?.text ?? '') ? cancel() : askBeforeLoss(cancel, t('exam.writing.result.cancel'));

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
        autoFocus={!begun}
        autoCorrect={false}
        spellCheck={false}
        readOnly={isSending}
        value={text}
        onChangeText={type}
        style={styles.field}
      />
      <Text variant="caption" tone="muted" aria-live="polite">
        {t(countsCharacters ? 'exam.writing.result.chars' : 'exam.writing.result.words', { count })}
      </Text>
      {isSending && <GradingProgress since={waitsSince} />}
      {failure && <ErrorNote error={problemOf(failure.error)} />}
      <Button
        label={t(isSending ? 'blockWrite.grading' : 'blockWrite.submitRewrite')}
        disabled={isSending || count < least}
        onPress={send}
      />
      <Button
        label={t('exam.writing.result.cancel')}
        variant="text"
        size="sm"
        disabled={isSending}
        onPress={askToCancel}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  editor: { gap: 12 },
  // On a phone it would grow with the essay, until the fixes above it and its own caret are off the screen.
  field: { height: 260, padding: 14, fontSize: 16, lineHeight: 24, textAlignVertical: 'top' },
});
