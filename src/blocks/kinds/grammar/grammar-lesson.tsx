/*
 * Holds the whole state of a grammar lesson: one draft with the step, the checked and unchecked
 * answers, whether something was spoken, and the written text. The steps get slices of that draft
 * and report back through callbacks, so they can unmount without losing what was entered. Each
 * change is saved until a result arrives. Moving past the last step sends everything as one
 * answer, and the result then takes the place of the steps.
 */
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { type BlockKindProps, NextView, useBlockDraft, useSubmit } from '@/block-kit';
import { failureText } from '@/services/failure-text';
import type { BlockResult } from '@/services/http/path/blocks.records';
import type { GrammarPoint } from '@/services/http/path/grammar.records';
import { Button, InView, ProgressBar, RetryWarning, Text, WaitBlock } from '@/ui';
import { type GrammarDraft, type GrammarStep, isUntouched, restoreDraft, stepsOf } from './grammar-steps';
import { Practice } from './practice/practice';
import { ExplainStep, SeeStep } from './reading-steps';
import { ResultView } from './result-view';
import { SpeakStep } from './speak/speak-step';
import { WriteStep } from './write-step';

type GrammarLessonProps = Pick<BlockKindProps<'grammar'>, 'submit' | 'onDone' | 'isSingleTry'> & {
  point: GrammarPoint;
};

/** Leads through the steps of one point. Together they make one answer, which the last of them sends. */
export function GrammarLesson({ point, submit, onDone, isSingleTry }: GrammarLessonProps) {
  const { t } = useTranslation();
  // The point decides which steps there are, and this order is what advance and the header count
  // by.
  const steps = stepsOf(point);
  const { initial, save } = useBlockDraft();
  // The saved draft is read on the first render only. Later saves don't flow back into this state.
  const [draft, setDraft] = useState(() => restoreDraft(initial, point));
  const [result, setResult] = useState<BlockResult | null>(null);
  const { send, isSending, failure } = useSubmit(submit);
  // The result isn't a step of the draft: draft.step still names the last step when the result is
  // shown.
  const step = result ? 'result' : draft.step;
  const message = failure && t(failureText(failure.error, 'grading', { network: 'grammar.error.network' }));

  useEffect(() => {
    // An untouched draft is saved as null, so that opening a lesson and leaving it keeps no
    // progress. After grading nothing is saved any more, not even the text that handIn changes.
    if (result === null) save(isUntouched(draft) ? null : draft);
  }, [draft, result, save]);

  // Merges into the latest draft, not the one of this render, so that two changes in a row don't
  // undo each other.
  const change = (changes: Partial<GrammarDraft>) => setDraft((before) => ({ ...before, ...changes }));
  // The checked answer goes in and the unchecked one goes out in the same update, so the draft
  // never holds both for one exercise.
  const keepAnswer = (id: string, answer: string) =>
    setDraft((before) => ({ ...before, answers: { ...before.answers, [id]: answer }, unchecked: undefined }));
  const handIn = async (text: string | null) => {
    // Takes the answers from the draft of the current render. The last exercise is in it, since
    // its answer is stored when the check starts, well before the button that leads on appears.
    const graded = await send({ exercises: draft.answers, spoke: draft.spoke, text });
    // Without a grading the step and the draft stay as they are, so the learner can send again.
    if (!graded) return;
    // Who has skipped the writing after a few words doesn't miss its correction.
    change({ text: text ?? '' });
    setResult(graded);
  };
  const advance = () => {
    // With see, explain and practice, advancing from practice looks at index 3, finds nothing and
    // sends. A point with writing never gets here from its last step, because WriteStep calls
    // handIn itself.
    const next = steps[steps.indexOf(draft.step) + 1];
    if (next) change({ step: next });
    else void handIn(null);
  };

  return (
    <View style={styles.lesson}>
      <StepHeader steps={steps} step={step} title={point.title} />
      <NextView key={step} isOpening={step === 'see'} style={styles.lesson}>
        {step === 'see' && <SeeStep examples={point.examples} />}
        {step === 'explain' && <ExplainStep explain={point.explain} l1Note={point.l1Note} />}
        {(step === 'see' || step === 'explain') && (
          <Button label={t('grammar.next')} disabled={isSending} onPress={advance} />
        )}
        {step === 'practice' && (
          <Practice
            pointId={point.id}
            exercises={point.exercises}
            answers={draft.answers}
            unchecked={draft.unchecked ?? {}}
            onEnter={(id, answer) => change({ unchecked: { [id]: answer } })}
            onAnswer={keepAnswer}
            onDone={advance}
            busy={isSending}
            isSingleTry={isSingleTry}
          />
        )}
        {step === 'speak' && (
          <SpeakStep
            pointId={point.id}
            speak={point.speak}
            onSpoken={() => change({ spoke: true })}
            onDone={advance}
            busy={isSending}
          />
        )}
        {step === 'write' && point.write && (
          <WriteStep
            task={point.write}
            text={draft.text}
            onChange={(text) => change({ text })}
            onSend={(text) => void handIn(text)}
            isSending={isSending}
            message={message}
          />
        )}
        {result && (
          <ResultView
            result={result}
            hasSecondTry={!isSingleTry}
            wrote={draft.text.trim() !== ''}
            onContinue={() => onDone(result)}
          />
        )}
      </NextView>
      {step !== 'write' && message !== null && (
        <NextView>
          <InView>
            <RetryWarning message={message} gap={12} onRetry={() => handIn(null)} />
          </InView>
        </NextView>
      )}
      {step !== 'write' && isSending && <WaitBlock layout="text" label={t('grammar.sending')} />}
    </View>
  );
}

type StepHeaderProps = { steps: readonly GrammarStep[]; step: GrammarStep | 'result'; title: string };

/**
 * The bar counts the result as one more step, the text doesn't.
 */
function StepHeader({ steps, step, title }: StepHeaderProps) {
  const { t } = useTranslation();
  const total = steps.length;
  // With four steps, explain gives 2, so the text says 2 of 4 and the bar stands at 2/5. The
  // result gives 5, which fills the bar at 5/5, while the text is held at 4 of 4.
  const reached = (step === 'result' ? total : steps.indexOf(step)) + 1;
  const place = t('grammar.stepOf', { n: Math.min(reached, total), total });
  return (
    <View style={styles.header}>
      <Text variant="overline" tone="muted" aria-live="polite">
        {place} · {t(`grammar.step.${step}`)}
      </Text>
      <ProgressBar value={reached / (total + 1)} label={place} />
      <Text accessibilityRole="header" variant="h3">
        {title}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({ lesson: { gap: 12 }, header: { gap: 8 } });
