/*
 * Shows a listening section as an exam screen: header, player or time-up note, the parts with
 * their questions, and a submit button that asks first when answers are missing. `useAnswerSheet`
 * supplies the answers, the clock and the lock, while `useListenPlayer` plays the lines and takes
 * the draft to keep its place. The two meet in `mustBeSilent`: a locked or unfocused screen halts
 * the sound. Playing begins by itself only in `auto_twice` mode, otherwise from the player card.
 */
import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { HIDE_ON_DRAG } from '@/platform/text/keyboard-on-drag';
import type { ListeningPart, ListeningSection as Section } from '@/services/http/exam/exam-questions.records';
import { KeyboardScrollView, Screen, Text } from '@/ui';
import { useScreenSeen } from '@/voice/use-screen-seen';
import { ExamHeader } from '../../kit/exam-header';
import { FigureView } from '../../kit/figure/figure-view';
import { type Answers, gridCounts, questionsOfListening } from '../../kit/question/attempt-answers';
import { QuestionBlock } from '../../kit/question/question-block';
import { ConfirmSheet } from '../confirm-sheet';
import { DraftNotes, SubmitAnswers, TimeUpNote } from '../section-parts';
import type { SectionProps } from '../section-props';
import { useAnswerSheet } from '../use-answer-sheet';
import { PlayerCard } from './player-card';
import { useListenPlayer } from './use-listen-player';

export function ListeningSection(props: SectionProps<Section>) {
  const { exam, attempt, section, runner, onExit } = props;
  const { t } = useTranslation();
  const [isAsking, setAsking] = useState(false);
  const isFocused = useIsFocused();
  const isSeen = useScreenSeen();
  const { draft, answers, seconds, isLocked, answer, submit } = useAnswerSheet(props);
  const player = useListenPlayer(exam, attempt.id, section, draft);
  const plays = section.plays?.plays ?? 1;

  // A section that isn't pausable goes on sounding while the screen is unseen; a pausable one is
  // halted. Losing focus or being locked silences both kinds.
  const mustBeSilent = isLocked || !isFocused || (section.pausable && !isSeen);
  // Taken out because `player` is a new object at each render, which as a dependency would run the
  // effect every time.
  const { halt } = player;
  useEffect(() => {
    if (mustBeSilent) halt();
  }, [mustBeSilent, halt]);

  // An effect event reads the current values without being a dependency, so the start is tried
  // once, on mounting. If the screen must be silent at that moment, this doesn't try again and the
  // play button remains.
  const startByItself = useEffectEvent(() => {
    if (section.plays?.mode === 'auto_twice' && !mustBeSilent) player.play();
  });
  // Runs after the effects of `useListenPlayer`, which have opened the audio by then.
  useEffect(() => startByItself(), []);

  const { unanswered } = gridCounts(questionsOfListening(section.parts), answers, []);
  // At 0 seconds it submits without asking, even with questions unanswered. Null isn't 0, so
  // without a countdown the learner is still asked.
  const confirmSubmit = () => (unanswered === 0 || seconds === 0 ? submit() : setAsking(true));

  return (
    <Screen
      spacing={12}
      scroll={false}
      avoidKeyboard
      hideFooterOnKeyboard
      footer={<SubmitAnswers section={section} runner={runner} draft={draft} onSubmit={confirmSubmit} />}
    >
      <ExamHeader
        title={attempt.title}
        sub={plays > 1 ? undefined : t('exam.listening.sub')}
        leading="close"
        onLeading={onExit}
        kind={attempt.kind}
      />
      {seconds === 0 ? (
        <TimeUpNote />
      ) : (
        <PlayerCard player={player} plays={plays} seconds={seconds} isLocked={isLocked} />
      )}
      <DraftNotes draft={draft} section={section} />
      <Parts parts={section.parts} answers={answers} isLocked={isLocked} onAnswer={answer} />
      <ConfirmSheet
        isOpen={isAsking && !isLocked}
        onClose={() => setAsking(false)}
        title={t('exam.section.confirmTitle')}
        description={t('exam.section.confirmBody', { count: unanswered })}
        confirm={t('exam.section.submit')}
        onConfirm={submit}
      />
    </Screen>
  );
}

type PartsProps = {
  parts: readonly ListeningPart[];
  answers: Answers;
  isLocked: boolean;
  onAnswer: (n: number, text: string) => void;
};

/**
 * A part without a title is named by its place, counted from 1. A question also gets the whole
 * part's questions as `siblings`, and its answer is an empty string until there is one.
 */
function Parts({ parts, answers, isLocked, onAnswer }: PartsProps) {
  const { t } = useTranslation();
  return (
    <KeyboardScrollView
      keyboardDismissMode={HIDE_ON_DRAG}
      contentContainerStyle={[styles.parts, isLocked && styles.locked]}
    >
      {parts.map(({ id, title, figure, questions }, place) => (
        <View key={id} style={styles.part}>
          <Text weight="bold" accessibilityRole="header">
            {title || t('exam.listening.part', { n: place + 1 })}
          </Text>
          {figure && <FigureView figure={figure} questions={questions} answers={answers} />}
          {questions.map((question) => (
            <QuestionBlock
              key={question.n}
              question={question}
              value={answers[question.n] ?? ''}
              onChange={(text) => onAnswer(question.n, text)}
              figure={figure}
              siblings={questions}
            />
          ))}
        </View>
      ))}
    </KeyboardScrollView>
  );
}

const styles = StyleSheet.create({
  parts: { gap: 24, paddingVertical: 4 },
  part: { gap: 16 },
  locked: { opacity: 0.6 },
});
