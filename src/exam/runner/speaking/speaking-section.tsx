/*
 * Draws the speaking section of an exam attempt and rebuilds it from scratch whenever the chosen
 * questions change. `useSpeakingFlow` supplies the state, and from it `slot` leads to a question,
 * `choice` to a picker, and the absence of both to the grading view with its retry. Controls for
 * the current question sit in a footer outside the scrolling body, and presses go back to the flow
 * or to `runner`. Preparation notes are shared between the phases here, because the views that
 * show them come and go.
 */
import { useIsFocused } from 'expo-router';
import { StatusBar } from 'expo-status-bar';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, TextInput, View } from 'react-native';
import type { SpeakingSection as Section, SpeakingPart } from '@/services/http/exam/exam-speaking.records';
import { Bubble, Screen, TapShield, Text } from '@/ui';
import { MAX_FONT_SCALE } from '@/ui/text';
import { fonts, radii, usePalette } from '@/ui/theme';
import { ErrorNote } from '../../kit/error-note';
import { ExamHeader } from '../../kit/exam-header';
import { GradingProgress } from '../../kit/grading-progress';
import { ChoicePicker } from '../choice-picker';
import { ClockPill } from '../clocks/clock-pill';
import { EndAttemptButton, TimeUpNote } from '../section-parts';
import type { SectionProps } from '../section-props';
import { AskedQuestion } from './question-card';
import { QuestionScroll } from './question-scroll';
import { TakeControls } from './take-controls';
import { useSpeakingFlow } from './use-speaking-flow';

/**
 * Translucent white, so the dark background shows through. It fills both the progress bars not yet
 * reached and the notes box.
 */
const VEIL = 'rgba(255,255,255,0.14)';

export function SpeakingSection(props: SectionProps<Section>) {
  // A choice changes which questions are asked: everything begins anew, at the first open one.
  const choices = props.section.parts.map(({ choice }) => choice?.chosen ?? '-').join('|');
  // The key is what restarts the room: the flow and the examiner are made in `useState`
  // initialisers, so new props alone would keep the old ones. With three parts and a choice in the
  // second, `-|-|-` becomes `-|b|-` once `b` is chosen, and React mounts a new room. Notes are
  // lost with the old one.
  return <ExamRoom key={choices} {...props} />;
}

function ExamRoom(props: SectionProps<Section>) {
  const { attempt, section, runner, onExit } = props;
  const { t } = useTranslation();
  // A screen can stay mounted beneath another, so the light status bar is asked for only while
  // this one has the focus.
  const isFocused = useIsFocused();
  // `seconds` runs towards the deadline of the current phase, `sectionSeconds` towards that of the
  // whole section. `isTimeUp` stays false while a take is recorded or uploaded, even at zero, so
  // the controls aren't pulled away from a take in progress.
  const { flow, examiner, state, slot, choice, seconds, sectionSeconds, isTimeUp, isTooShort } = useSpeakingFlow(props);
  // Held here because `Preparation` unmounts when its phase ends, while `Said` shows the same
  // notes during the answer.
  const [notes, setNotes] = useState('');
  // Taken from the flow's section, not from the props: `pendingChoice` works on that same object,
  // and `parts.indexOf(choice)` below compares by identity.
  const { parts } = state.section;

  // What was said in time may still be sent.
  const isLocked = isTimeUp && state.phase !== 'uploadFailed';
  // Without a microphone, or with too little said, the section can't be graded.
  const canEnd = isTooShort || state.error === 'exam.speaking.mic' || runner.failed === 'finish';
  // To end the test is to have it graded as it is.
  const isOver = isLocked || runner.busy === 'finishing';
  // Keeps the end button away while the examiner speaks, during preparation, and while a take is
  // recorded or uploaded. It is also hidden after a failed upload, since `isLocked` is false in
  // that phase.
  const isBetweenTakes = isLocked || state.phase === 'answered' || state.phase === 'ready';
  // What is said of a choice stays with the part in which it was made.
  const isErrorHere = runner.failed !== 'choice' || !slot || Boolean(parts[slot.partIndex]?.choice);
  // Repeats the step that failed: finishing if that was it, otherwise grading. Only the view
  // without a slot or a choice offers it.
  const retry = () => void (runner.failed === 'finish' ? runner.finish() : runner.gradeSpeaking(section.key));

  // Falsy without a slot and a choice, since the body then shows the error or the grading progress
  // itself. Once `isOver` holds, the take controls give way to the progress, and an error in turn
  // replaces the progress.
  const footer = (slot || choice) && (
    <>
      {runner.error && !isTooShort && isErrorHere && <ErrorNote error={runner.error} />}
      {slot && !isOver && <TakeControls flow={flow} state={state} slot={slot} seconds={seconds} />}
      {isLocked && <TimeUpNote />}
      {isOver && !runner.error && <GradingProgress since={runner.waitsSince} onDark />}
      {canEnd && isBetweenTakes && <EndAttemptButton runner={runner} onDark />}
      <Text variant="micro" tone="onDarkMuted" style={styles.rule}>
        {t('exam.speaking.rule')}
      </Text>
    </>
  );

  // The screen itself doesn't scroll, which leaves scrolling to the question and the picker. With
  // neither slot nor choice, the last part counts as current, so all bars are lit during grading.
  // An option with an audio prompt loses its text before it reaches the picker, so the wording
  // isn't given away in writing. The end button in the grading view serves a too short result
  // after time is up, when the hook no longer calls `sayMore`.
  return (
    <Screen background="dark" spacing={12} scroll={false} avoidKeyboard footer={footer}>
      {isFocused && <StatusBar style="light" />}
      <ExamHeader
        title={t('exam.speaking.title')}
        sub={t('exam.speaking.sub')}
        leading="close"
        onLeading={onExit}
        kind={attempt.kind}
        trailing={<ClockPill seconds={sectionSeconds} onDark />}
        onDark
      />
      <PartProgress parts={parts} current={slot?.partIndex ?? (choice ? parts.indexOf(choice) : parts.length - 1)} />
      {slot && (
        <QuestionScroll
          asked={<AskedQuestion state={state} slot={slot} examiner={examiner} />}
          holdsQuestion={state.phase === 'recording' && Boolean(state.transcript)}
        >
          {state.phase === 'prep' ? (
            <Preparation seconds={seconds} notes={notes} onNotes={setNotes} />
          ) : (
            <Said transcript={state.transcript} notes={slot.question.bullets.length > 0 ? notes : ''} />
          )}
        </QuestionScroll>
      )}
      {choice && (
        <TapShield style={styles.fill}>
          <ScrollView showsVerticalScrollIndicator={false}>
            <ChoicePicker
              options={choice.questions.map((option) => (option.prompt === 'audio' ? { ...option, text: '' } : option))}
              busy={runner.busy === 'saving'}
              onPick={(id) => void runner.saveChoice(section.key, choice.id, id)}
              onDark
            />
          </ScrollView>
        </TapShield>
      )}
      {!slot && !choice && (
        <View style={styles.grading}>
          {runner.error ? (
            <ErrorNote error={runner.error} onRetry={retry} onDark />
          ) : (
            <GradingProgress since={runner.waitsSince} onDark />
          )}
          {isTooShort && <EndAttemptButton runner={runner} onDark />}
        </View>
      )}
    </Screen>
  );
}

/**
 * Bars fill up to and including `current`, but only the current label is bright. With three parts
 * and `current` 1, the first two bars are lit and the second label stands out. Places count from
 * 0, labels from 1.
 */
function PartProgress({ parts, current }: { parts: readonly SpeakingPart[]; current: number }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  return (
    <View style={styles.parts}>
      {parts.map(({ id }, place) => (
        <View key={id} style={styles.part}>
          <View style={[styles.bar, { backgroundColor: place <= current ? colors.onDark : VEIL }]} />
          <Text variant="micro" weight="semibold" tone={place === current ? 'onDark' : 'onDarkMuted'}>
            {t('exam.speaking.part', { n: place + 1 })}
          </Text>
        </View>
      ))}
    </View>
  );
}

type PreparationProps = { seconds: number | null; notes: string; onNotes: (notes: string) => void };

/**
 * The input is controlled by `ExamRoom`, so this view keeps no text of its own. The phase ends
 * through `flow.prepDone`, whether the clock runs out or the learner presses the button in the
 * footer.
 */
function Preparation({ seconds, notes, onNotes }: PreparationProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  return (
    <>
      <View style={styles.prep}>
        <Text variant="bodyS" weight="semibold" tone="onDark">
          {t('exam.speaking.prep')}
        </Text>
        <ClockPill seconds={seconds} onDark />
      </View>
      <TextInput
        multiline
        value={notes}
        onChangeText={onNotes}
        maxFontSizeMultiplier={MAX_FONT_SCALE}
        accessibilityLabel={t('exam.speaking.notes')}
        placeholder={t('exam.speaking.notes')}
        placeholderTextColor={colors.onDarkMuted}
        style={[styles.notes, { color: colors.onDark }]}
      />
    </>
  );
}

/**
 * The caller passes empty notes for a question without bullets, which hides them. The conditions
 * end in `null` instead of using `&&`, because an empty string would then itself be rendered
 * outside a `Text`, which React Native doesn't allow.
 */
function Said({ transcript, notes }: { transcript: string | null; notes: string }) {
  const { t } = useTranslation();
  return (
    <>
      {transcript ? (
        <View style={styles.heard}>
          <Text variant="caption" tone="onDarkMuted">
            {t('exam.speaking.heard')}
          </Text>
          <Bubble kind="user">{transcript}</Bubble>
        </View>
      ) : null}
      {notes ? (
        <Text variant="small" tone="onDarkMuted">
          {notes}
        </Text>
      ) : null}
    </>
  );
}

/**
 * The notes box grows with its text: less 24 of padding, 96 leaves room for three full lines of
 * 22, and 200 for exactly eight.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  rule: {
    alignSelf: 'center',
    textAlign: 'center',
    paddingHorizontal: 12,
    paddingVertical: 4,
    borderRadius: radii.pill,
    backgroundColor: 'rgba(255,255,255,0.08)',
  },
  grading: { flex: 1, justifyContent: 'center', gap: 12 },
  parts: { flexDirection: 'row', gap: 6 },
  part: { flex: 1, gap: 4 },
  bar: { height: 4, borderRadius: 2 },
  prep: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  notes: {
    // Room for the ring that a browser draws around the focus.
    margin: 4,
    minHeight: 96,
    maxHeight: 200,
    padding: 12,
    borderRadius: radii.lg,
    backgroundColor: VEIL,
    fontFamily: fonts.regular,
    fontSize: 15,
    lineHeight: 22,
    textAlignVertical: 'top',
  },
  heard: { alignItems: 'flex-end', gap: 4 },
});
