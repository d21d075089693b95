/*
 * Runs a set of questions from answering to result. Answers start from the draft, change through
 * `QuestionSet` and are saved by an effect; `check` sends them and stores the grading. `result`
 * divides the two phases: null shows the check button and any error, a value shows the grading and
 * the ways on. `retry` clears both and raises `retries`, whose change as a key mounts the question
 * part anew.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { type BlockKindProps, blockErrorText, NextView, ResultBox, useBlockDraft, useSubmit } from '@/block-kit';
import { isRecord } from '@/core/is-record';
import type { BlockResult, PathBlock } from '@/services/http/path/blocks.records';
import type { Question } from '@/services/http/path/path-shared.records';
import { Banner, Button, ErrorLine, Text } from '@/ui';
import { answeredCount, restoreAnswers } from './answers';
import { QuestionSet } from './question-set';

type QuestionBlockProps = Pick<BlockKindProps<'quiz'>, 'submit' | 'onDone' | 'isSingleTry'> & {
  hint: string;
  layer: PathBlock['layer'];
  questions: readonly Question[];
  /** What the questions are about. */
  children?: ReactNode;
  /** That couldn't be heard, so no answer counts. */
  isSilent?: boolean;
  /** What stands under the questions. */
  after?: (isGraded: boolean) => ReactNode;
};

export function QuestionBlock(props: QuestionBlockProps) {
  const { hint, layer, questions, submit, onDone, isSingleTry, children, isSilent = false, after } = props;
  const { t } = useTranslation();
  const { initial, save } = useBlockDraft();
  // Runs once, on mounting. A draft that isn't a record gives no answers.
  const [answers, setAnswers] = useState(() => restoreAnswers(questions, isRecord(initial) ? initial.answers : null));
  const [result, setResult] = useState<BlockResult | null>(null);
  const [retries, setRetries] = useState(0);
  const { send, isSending, failure } = useSubmit(submit);
  // Blank answers don't count: of 3 questions, one answered "A" and one filled with spaces make 1.
  const answered = answeredCount(questions, answers);

  useEffect(() => {
    // Nothing is saved while there is no answer, so opening the block doesn't write an empty
    // draft. Nor is anything saved while a result is shown.
    if (result === null && answered > 0) save({ answers });
  }, [answers, answered, result, save]);

  const check = async () => {
    // The questions are locked meanwhile, so the answers graded are those on screen. Without a
    // result they stay as they are and can be sent again.
    const graded = await send({ answers });
    if (graded) setResult(graded);
  };
  const retry = () => {
    // These changes belong together: with `result` left set, the old grading would stay on screen
    // and the emptied questions would stay closed.
    setAnswers({});
    setResult(null);
    setRetries(retries + 1);
  };

  // The first sheet is a plain `View`; from the first retry on, `NextView` brings in the new one.
  const Sheet = retries > 0 ? NextView : View;
  return (
    <View style={styles.block}>
      <Sheet key={retries} style={styles.block}>
        <Text variant="small" tone="muted">
          {hint}
        </Text>
        {children}
        {layer && <LayerNote layer={layer} />}
        <QuestionSet
          questions={questions}
          answers={answers}
          onChange={(n, value) => setAnswers((given) => ({ ...given, [n]: value }))}
          items={result?.items ?? null}
          locked={isSending}
        />
      </Sheet>
      {after?.(result !== null)}
      {result ? (
        <NextView style={styles.block}>
          <ResultBox result={result} hasSecondTry={!isSingleTry} />
          <View style={styles.buttons}>
            <Button label={t('blocks.next')} onPress={() => onDone(result)} />
            {!isSingleTry && <Button label={t('blocks.retry')} variant="text" onPress={retry} />}
          </View>
        </NextView>
      ) : (
        <>
          {answered > 0 && answered < questions.length && (
            <Text variant="small" tone="muted">
              {t('blocks.unanswered', { count: questions.length - answered })}
            </Text>
          )}
          <ErrorLine message={failure && blockErrorText(t, failure.error)} />
          <Button
            label={t('blocks.check')}
            disabled={isSending || isSilent || answered === 0}
            onPress={() => void check()}
          />
        </>
      )}
    </View>
  );
}

function LayerNote({ layer }: { layer: NonNullable<PathBlock['layer']> }) {
  const { t } = useTranslation();
  // A chosen layer is named by its exam, in capitals, so "ielts" is shown as "IELTS". Otherwise a
  // general line stands in. If there is a note, that line becomes the title above it.
  const name = layer.chosen ? t('blocks.layerNote', { exam: layer.exam.toUpperCase() }) : t('blocks.layerNoteGeneric');
  return layer.note ? <Banner title={name} message={layer.note} /> : <Banner message={name} />;
}

const styles = StyleSheet.create({ block: { gap: 16 }, buttons: { gap: 4 } });
