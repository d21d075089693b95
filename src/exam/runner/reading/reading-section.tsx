/*
 * Shows a reading section, either as a passage with the current question or, before submitting, as
 * the grid of all questions. Answers and flags come from the draft that `useAnswerSheet` gives;
 * the component's own state tells where the learner is. The current place leads to the question,
 * and the question to its passage, so moving on can change the passage without a step of its own.
 * A lock forces the grid, whatever was open before.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { ReadingSection as Section } from '@/services/http/exam/exam-questions.records';
import { useBackAnswer } from '@/shell/navigation/go-back';
import { Button, Screen, SegmentedControl, TapShield } from '@/ui';
import { ExamHeader } from '../../kit/exam-header';
import { questionsOfReading } from '../../kit/question/attempt-answers';
import { ClockPill } from '../clocks/clock-pill';
import { useDrafted } from '../drafts/draft-sync';
import { DraftNotes, SubmitAnswers, TimeUpNote } from '../section-parts';
import type { SectionProps } from '../section-props';
import { useAnswerSheet } from '../use-answer-sheet';
import { PassagePane, QuestionPane } from './panes';
import { QuestionGrid, QuestionStrip } from './question-cells';

const SIDE_BY_SIDE_WIDTH = 700;
const WIDEST = 1200;
const PANES = ['passage', 'questions'] as const;
/**
 * One array for all renders, since a fresh `[]` would differ at each comparison by reference.
 * Being shared, it must not be changed in place.
 */
const NO_FLAGS: readonly number[] = [];

export function ReadingSection(props: SectionProps<Section>) {
  const { attempt, section, runner, onExit } = props;
  const { t } = useTranslation();
  const isWide = useWindowDimensions().width >= SIDE_BY_SIDE_WIDTH;
  const { draft, answers, seconds, isLocked, answer, submit } = useAnswerSheet(props);
  const flagged = useDrafted(draft, (work) => work.flagged ?? NO_FLAGS);
  const [current, setCurrent] = useState(0);
  const [pane, setPane] = useState<(typeof PANES)[number]>('passage');
  const [isReviewing, setReviewing] = useState(false);
  // One Map for the life of the screen, so its entries outlast `PassagePane`, which mounts anew
  // for another passage and after the review. Changing it causes no render.
  const [offsets] = useState(() => new Map<string, number>());

  const questions = questionsOfReading(section);
  const question = questions[current];
  // Found by the question's number, since `current` counts through the whole section. If its
  // passages hold questions 1 to 13 and 14 to 26, in that order, place 13 gives question 14 and
  // the second passage. The first passage stands in where there is no question.
  const passage =
    section.passages.find((one) => one.questions.some(({ n }) => n === question?.n)) ?? section.passages[0];
  const title = passage?.title || attempt.title;
  const [first, last] = [passage?.questions[0]?.n, passage?.questions.at(-1)?.n];

  const open = (index: number) => {
    setCurrent(index);
    setPane('questions');
    setReviewing(false);
  };
  const toggleFlag = (n: number) => {
    // Read from the draft at the press, not from the `flagged` of the last render. With 3 and 7
    // flagged, a press on 7 saves [3], and one on 9 saves [3, 7, 9], each as a new array.
    const flags = draft.latest().flagged ?? NO_FLAGS;
    draft.save({ flagged: flags.includes(n) ? flags.filter((other) => other !== n) : [...flags, n] });
  };

  const goBack = isReviewing && !isLocked ? () => setReviewing(false) : onExit;
  // Must stay above the early return, since React needs the same hooks in the same order on each
  // render.
  useBackAnswer(goBack);

  if (isReviewing || isLocked) {
    return (
      // Submitting lies where the button that leads here was.
      <TapShield style={styles.fill}>
        <Screen
          spacing={12}
          footer={<SubmitAnswers section={section} runner={runner} draft={draft} onSubmit={submit} />}
        >
          <ExamHeader
            title={t('exam.grid.title', { count: questions.length })}
            leading={isLocked ? 'close' : 'back'}
            onLeading={goBack}
            trailing={<ClockPill seconds={seconds} />}
          />
          {seconds === 0 && <TimeUpNote />}
          <DraftNotes draft={draft} section={section} />
          <QuestionGrid questions={questions} answers={answers} flagged={flagged} isLocked={isLocked} onOpen={open} />
        </Screen>
      </TapShield>
    );
  }

  // The row is gone during the review and mounts again after it, which is what scrolls it to a
  // question opened from the grid.
  const footer = (
    <>
      <QuestionStrip questions={questions} answers={answers} flagged={flagged} current={current} onOpen={open} />
      <Button
        label={t('exam.reading.review', { count: questions.length })}
        variant="secondary"
        size="sm"
        onPress={() => setReviewing(true)}
      />
    </>
  );
  // The pane that isn't chosen keeps its place, or the passage would be back at its top after every answer.
  const paneProps = (name: typeof pane) =>
    isWide ? { style: styles.fill } : name === pane ? { style: StyleSheet.absoluteFill } : HIDDEN_PANE;

  // On a narrow window the question pane is mounted only while it is chosen, so the passage is the
  // one that gets hidden. The keys give each question a pane of its own, while the passage keeps
  // its pane as long as the questions stay within it.
  return (
    <Screen spacing={12} scroll={false} avoidKeyboard hideFooterOnKeyboard maxWidth={WIDEST} footer={footer}>
      <ExamHeader
        title={title}
        sub={first === undefined || last === undefined ? undefined : t('exam.reading.sub', { first, last })}
        leading="close"
        onLeading={onExit}
        kind={attempt.kind}
        trailing={<ClockPill seconds={seconds} />}
      />
      <DraftNotes draft={draft} section={section} />
      {!isWide && (
        <SegmentedControl
          options={PANES.map((value) => ({ value, label: t(`exam.reading.${value}`) }))}
          value={pane}
          onChange={setPane}
        />
      )}
      {passage && (
        <View style={styles.panes}>
          <View {...paneProps('passage')}>
            <PassagePane
              key={passage.id}
              passage={passage}
              title={title}
              question={question}
              answers={answers}
              offsets={offsets}
            />
          </View>
          {question && (isWide || pane === 'questions') && (
            <View {...paneProps('questions')}>
              <QuestionPane
                key={question.n}
                passage={passage}
                question={question}
                answers={answers}
                isFlagged={flagged.includes(question.n)}
                onAnswer={answer}
                onFlag={toggleFlag}
              />
            </View>
          )}
        </View>
      )}
    </Screen>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  panes: { flex: 1, flexDirection: 'row', gap: 20 },
  hidden: { opacity: 0, pointerEvents: 'none' },
});

/**
 * Must stay below `styles`, which it reads while the module loads. Opacity alone would leave the
 * passage open to touches, focus and screen readers.
 */
const HIDDEN_PANE = { 'aria-hidden': true, inert: true, style: [StyleSheet.absoluteFill, styles.hidden] };
