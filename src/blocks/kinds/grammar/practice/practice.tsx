import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { ownMember } from '@/core/own-member';
import { services } from '@/services';
import { logFailure } from '@/services/diagnostics-log';
import type { AnswersByKey } from '@/services/http/path/blocks-attempt.records';
import type { GrammarExercise, ResultItem } from '@/services/http/path/path-shared.records';
import { Banner, Button, TapShield, Text } from '@/ui';
import { AnswerInput } from './answer-inputs';

type PracticeProps = {
  pointId: string;
  exercises: readonly GrammarExercise[];
  /** What was answered before the step is shown: it begins with the first exercise that is left. */
  answers: AnswersByKey;
  onAnswer: (exerciseId: string, answer: string) => void;
  onDone: () => void;
  /** The block's answer is on its way. */
  busy: boolean;
};

export function Practice({ exercises, answers, onDone, ...shared }: PracticeProps) {
  const { t } = useTranslation();
  const last = exercises.length - 1;
  const [index, setIndex] = useState(() => {
    const open = exercises.findIndex(({ id }) => ownMember(answers, id) === undefined);
    return open < 0 ? last : open;
  });
  const exercise = exercises[index];
  if (!exercise) return null;
  return (
    <TapShield key={index} style={styles.exercise}>
      <Text variant="caption" weight="semibold" tone="muted">
        {t('grammar.exerciseOf', { n: index + 1, total: exercises.length })} · {t(`grammar.kind.${exercise.kind}`)}
      </Text>
      <Exercise {...shared} exercise={exercise} onNext={index < last ? () => setIndex(index + 1) : onDone} />
    </TapShield>
  );
}

type ExerciseProps = Pick<PracticeProps, 'pointId' | 'onAnswer' | 'busy'> & {
  exercise: GrammarExercise;
  onNext: () => void;
};

function Exercise({ pointId, exercise, onAnswer, onNext, busy }: ExerciseProps) {
  const { t } = useTranslation();
  const [answer, setAnswer] = useState('');
  /** "later": the gateway couldn't tell now, and grades it with the block. */
  const [outcome, setOutcome] = useState<ResultItem | 'checking' | 'later' | null>(null);
  const isUnderWay = useRef(false);

  async function check() {
    if (isUnderWay.current) return;
    isUnderWay.current = true;
    setOutcome('checking');
    onAnswer(exercise.id, answer);
    setOutcome(await verdictOn(pointId, exercise.id, answer));
    isUnderWay.current = false;
  }

  return (
    <>
      <AnswerInput exercise={exercise} answer={answer} onChange={setAnswer} locked={outcome !== null} />
      {outcome === null || outcome === 'checking' ? (
        <Button
          label={t(outcome ? 'grammar.checking' : 'grammar.check')}
          disabled={outcome !== null || answer.trim() === ''}
          onPress={() => void check()}
        />
      ) : (
        <TapShield style={styles.exercise}>
          {outcome === 'later' ? <Banner message={t('grammar.checkLater')} /> : <Verdict item={outcome} />}
          <Button label={t('grammar.next')} disabled={busy} onPress={onNext} />
        </TapShield>
      )}
    </>
  );
}

async function verdictOn(pointId: string, exerciseId: string, answer: string) {
  try {
    const { items } = await services.grammar.check(pointId, { [exerciseId]: answer });
    return items.find(({ key }) => key === exerciseId) ?? null;
  } catch (error) {
    logFailure('grammar.check', error);
    return 'later';
  }
}

function Verdict({ item: { correct, answer, explain } }: { item: ResultItem }) {
  const { t } = useTranslation();
  const title = t(correct ? 'grammar.correct' : 'grammar.wrong');
  const message = [!correct && t('grammar.answerIs', { answer: answer ?? '' }), explain].filter(Boolean).join('\n');
  if (message === '') return <Banner variant="ok" message={title} />;
  return <Banner variant={correct ? 'ok' : 'warn'} title={title} message={message} />;
}

const styles = StyleSheet.create({ exercise: { gap: 12 } });
