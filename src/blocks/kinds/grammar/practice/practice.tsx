/*
 * Takes the learner through the exercises one at a time: enter an answer, have it checked, see the
 * verdict, go on. What is entered goes up to the lesson at once as unchecked, and becomes a real
 * answer when the check starts. Practice holds only the position, while Exercise holds the answer
 * and verdict of the open exercise and starts afresh with each position. After the last exercise
 * the step is done.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { ownMember } from '@/core/own-member';
import { services } from '@/services';
import type { AnswersByKey } from '@/services/http/path/blocks-attempt.records';
import type { GrammarExercise, ResultItem } from '@/services/http/path/path-shared.records';
import { useAction } from '@/shell/use-action';
import { Banner, Button, TapShield, Text } from '@/ui';
import { AnswerInput } from './answer-inputs';

type PracticeProps = {
  pointId: string;
  exercises: readonly GrammarExercise[];
  /** What was answered before the step is shown: it begins with the first exercise that is left. */
  answers: AnswersByKey;
  unchecked: AnswersByKey;
  onEnter: (exerciseId: string, answer: string) => void;
  /** The learner has the answer checked. */
  onAnswer: (exerciseId: string, answer: string) => void;
  onDone: () => void;
  /** The block's answer is on its way. */
  busy: boolean;
  /** An exercise that was answered takes no other answer when the learner comes back. */
  isSingleTry: boolean;
};

export function Practice({ exercises, answers, onDone, isSingleTry, ...shared }: PracticeProps) {
  const { t } = useTranslation();
  const last = exercises.length - 1;
  // Worked out on mount only. If it followed the answers, a check would move the learner on before
  // the verdict could be read. With the first two of three answered it starts at index 2. With all
  // answered it shows the last one, from where the step can still be left.
  const [index, setIndex] = useState(() => {
    const open = exercises.findIndex(({ id }) => ownMember(answers, id) === undefined);
    return open < 0 ? last : open;
  });
  const exercise = exercises[index];
  // With no exercises last is -1, so there is nothing at that index.
  if (!exercise) return null;
  return (
    <TapShield key={index} style={styles.exercise}>
      <Text variant="caption" weight="semibold" tone="muted">
        {t('grammar.exerciseOf', { n: index + 1, total: exercises.length })} · {t(`grammar.kind.${exercise.kind}`)}
      </Text>
      <Exercise
        {...shared}
        exercise={exercise}
        given={isSingleTry ? ownMember(answers, exercise.id) : undefined}
        onNext={index < last ? () => setIndex(index + 1) : onDone}
      />
    </TapShield>
  );
}

type ExerciseProps = Pick<PracticeProps, 'pointId' | 'unchecked' | 'onEnter' | 'onAnswer' | 'busy'> & {
  exercise: GrammarExercise;
  /** The answer that it has when it is shown. */
  given: string | undefined;
  onNext: () => void;
};

function Exercise({ pointId, exercise, given, unchecked, onEnter, onAnswer, onNext, busy }: ExerciseProps) {
  const { t } = useTranslation();
  // Frozen at mount on purpose of the outcome: with a single try, checking stores the answer and
  // given becomes defined while the exercise is open. Read live, it would replace the verdict with
  // the notice for an exercise answered earlier.
  const [isAnswered] = useState(given !== undefined);
  // An answer already given wins over one that was typed but not checked. Without either the input
  // starts empty.
  const [answer, setAnswer] = useState(given ?? ownMember(unchecked, exercise.id) ?? '');
  const [verdict, setVerdict] = useState<ResultItem | null>(null);
  const checking = useAction();
  /** "checkLater": the gateway couldn't tell now, and grades it with the block. */
  const outcome = isAnswered ? 'answered' : checking.failed ? 'checkLater' : verdict;

  // Writes twice: the local copy drives the input, the lesson's copy lets the entry survive
  // leaving the block.
  function enter(entered: string) {
    setAnswer(entered);
    onEnter(exercise.id, entered);
  }
  const check = () =>
    checking.run('grammar.check', async () => {
      // Stored before the request, so that an answer whose check fails is still sent with the
      // block.
      onAnswer(exercise.id, answer);
      const { items } = await services.grammar.check(pointId, { [exercise.id]: answer });
      // The verdict is looked up by the exercise's id. If no item has it, the verdict stays null
      // and the check button is offered again.
      setVerdict(items.find(({ key }) => key === exercise.id) ?? null);
    });

  return (
    <>
      <AnswerInput exercise={exercise} answer={answer} onChange={enter} locked={checking.busy || outcome !== null} />
      {outcome === null ? (
        <Button
          label={t(checking.busy ? 'grammar.checking' : 'grammar.check')}
          disabled={checking.busy || answer.trim() === ''}
          onPress={() => void check()}
        />
      ) : (
        <TapShield style={styles.exercise}>
          {typeof outcome === 'string' ? <Banner message={t(`grammar.${outcome}`)} /> : <Verdict item={outcome} />}
          <Button label={t('grammar.next')} disabled={busy} onPress={onNext} />
        </TapShield>
      )}
    </>
  );
}

function Verdict({ item: { correct, answer, explain } }: { item: ResultItem }) {
  const { t } = useTranslation();
  const title = t(correct ? 'grammar.correct' : 'grammar.wrong');
  // A wrong answer has at least the line with the right one, and the explanation follows on a new
  // line if there is one. A correct answer without an explanation leaves an empty message, and the
  // banner then shows the title as its only text.
  const message = [!correct && t('grammar.answerIs', { answer: answer ?? '' }), explain].filter(Boolean).join('\n');
  if (message === '') return <Banner variant="ok" message={title} />;
  return <Banner variant={correct ? 'ok' : 'warn'} title={title} message={message} />;
}

const styles = StyleSheet.create({ exercise: { gap: 12 } });
