/*
 * Runs the writing section of an attempt: it shows one task at a time, has the learner pick where
 * tasks are alternatives, and hands the section in by the button or through the callback given to
 * the clock. The draft holds the answers and is shared by the switcher, the answer field and the
 * checks for blanks, while the runner holds the state of the requests and their errors. Clock,
 * error and pending choice together decide what is locked and what the footer offers.
 */
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Keyboard, type ScrollView, StyleSheet, View } from 'react-native';
import type { WritingSection as Section } from '@/services/http/exam/exam-writing.records';
import { Banner, Button, KeyboardScrollView, Screen, TapShield, useKeyboardVisible } from '@/ui';
import { allowsBlank, useExamProfile } from '../../kit/band/exam-profile';
import { ExamHeader } from '../../kit/exam-header';
import { GradingProgress } from '../../kit/grading-progress';
import { activeWritingTasks, pendingWritingChoice } from '../../kit/question/attempt-answers';
import { ChoicePicker } from '../choice-picker';
import { ClockPill } from '../clocks/clock-pill';
import { useSectionClock } from '../clocks/section-clock';
import { ConfirmSheet } from '../confirm-sheet';
import { useDrafted, useSectionDraft } from '../drafts/draft-sync';
import type { SectionDraft } from '../drafts/exam-drafts';
import { DraftNotes, EndAttemptButton, SendError, TimeUpNote } from '../section-parts';
import type { SectionProps } from '../section-props';
import { TaskAnswer, textOf } from './task-answer';
import { LetterBrief, PromptCard } from './task-brief';
import { TaskSwitcher } from './task-switcher';

export function WritingSection(props: SectionProps<Section>) {
  const { exam, attempt, section, runner, exchange, onExit } = props;
  const { t } = useTranslation();
  useExamProfile(exam);
  const isKeyboardVisible = useKeyboardVisible();
  const draft = useSectionDraft(exchange);
  const [taskId, setTaskId] = useState('');
  const [isAsking, setAsking] = useState(false);
  // Remembers which of the runner's error tasks has been acted on. A new one moves the learner
  // there once, during render, after which they can switch away while the same error stands. When
  // the error task becomes null, the task in view stays. Without this record the comparison below
  // would set state on every render and never settle.
  const [followedTask, setFollowedTask] = useState<string | null>(null);
  if (runner.errorTask !== followedTask) {
    setFollowedTask(runner.errorTask);
    setTaskId(runner.errorTask ?? taskId);
  }

  const tasks = activeWritingTasks(section);
  // An empty `taskId`, or one that is no longer among the active tasks, falls back to the first.
  // `task` is undefined only when there are no tasks at all.
  const task = tasks.find(({ id }) => id === taskId) ?? tasks[0];
  const choice = pendingWritingChoice(section);
  // Spaces and line breaks alone count as blank. The result holds the same objects as `tasks`,
  // which is why `includes(task)` below can find the current one by identity.
  const blanksIn = (work: SectionDraft) => tasks.filter((one) => !textOf(one, work).trim());
  const empty = useDrafted(draft, (work) => blanksIn(work).length);
  const isBlank = useDrafted(draft, (work) => task !== undefined && blanksIn(work).includes(task));
  // To end the test is to have it graded as it is.
  const isGrading = runner.busy === 'grading' || runner.busy === 'finishing';
  const isTooShort = runner.error === 'exam.errors.tooShort';

  // A learner who is led to another task has to see which.
  const page = useRef<ScrollView>(null);
  useEffect(() => {
    // The first render has an empty id and so doesn't scroll.
    if (taskId) page.current?.scrollTo({ y: 0, animated: false });
  }, [taskId]);

  const submit = () => void runner.submitWriting(section.key);
  // With no blank task, or once the time is up, it submits at once. Otherwise the exam decides:
  // unless `allowsBlank` gives exactly `false`, the learner is asked to confirm; if it does, the
  // first blank task is opened and the runner is told to refuse it. The draft is read afresh at
  // the press, so the last keystrokes count.
  const confirmSubmit = () => {
    Keyboard.dismiss();
    const [blank] = blanksIn(draft.latest());
    if (!blank || isTimeUp) return submit();
    if (allowsBlank(exam) !== false) return setAsking(true);
    setTaskId(blank.id);
    runner.refuseBlank(blank.id);
  };
  const handIn = () => {
    Keyboard.dismiss();
    void runner.seeToEnd(section.key, 'grade');
  };
  const seconds = useSectionClock(section, draft.used, handIn, isGrading);
  const isTimeUp = seconds === 0;
  // When the gateway asks for more words it must be possible to write them. Whether they are late is for it to say.
  const isClosed = isTimeUp && !isTooShort;
  // The time ran out while the learner still had alternatives to pick from, so there may be no
  // answer to send. This changes the banner and lets the attempt be ended.
  const isUnchosenAtEnd = isTimeUp && choice !== null;

  // Moves to the picked task straight away and saves the choice alongside. The picker stays in
  // view for as long as `pendingWritingChoice` still finds the group open.
  const pick = (group: string, id: string) => {
    setTaskId(id);
    void runner.saveChoice(section.key, group, id);
  };

  // Above a keyboard, the note and the way out would leave no room for the words that they ask for.
  const isWritingMore = isTooShort && isKeyboardVisible;
  // Three cases offer a way to end the attempt: a text refused as too short, time up with no task
  // chosen, and a finish that failed. A lesson gets the button in none of them.
  const canEnd = (isTooShort || isUnchosenAtEnd || runner.failed === 'finish') && attempt.kind !== 'lesson';
  // A pending choice blocks the submit button only until the time is up. The button reads as a
  // retry after a failed grading, but not when the text was too short, since sending the same text
  // again wouldn't help.
  const footer = (
    <>
      {isGrading && <GradingProgress since={runner.waitsSince} />}
      {runner.error && !isWritingMore && (
        <SendError
          error={isTooShort && isBlank ? 'exam.writing.needed' : runner.error}
          section={section}
          isDeviceFull={draft.getState().isDeviceFull}
        />
      )}
      <Button
        label={t(runner.failed === 'grade' && !isTooShort ? 'common.retry' : 'exam.writing.submit')}
        disabled={runner.busy !== null || (choice !== null && !isTimeUp)}
        onPress={confirmSubmit}
      />
      {canEnd && !isWritingMore && <EndAttemptButton runner={runner} />}
    </>
  );

  // The keys on the choice group and on the task make React mount new views when either changes,
  // so nothing held inside carries over to the next. The confirm sheet stays shut while the runner
  // is busy and after time is up, whatever `isAsking` says.
  return (
    <Screen spacing={12} scroll={false} avoidKeyboard footer={footer}>
      <ExamHeader
        title={attempt.title}
        sub={t('exam.writing.autosave')}
        leading="close"
        onLeading={onExit}
        kind={attempt.kind}
        trailing={<ClockPill seconds={seconds} />}
      />
      {isUnchosenAtEnd ? <Banner icon="clock" message={t('exam.attempt.timeUpNoTask')} /> : isClosed && <TimeUpNote />}
      <DraftNotes draft={draft} section={section} />
      {/* The header stays: the clock is in sight however far down the editor lies. */}
      <KeyboardScrollView ref={page} showsVerticalScrollIndicator={false} contentContainerStyle={styles.page}>
        <TaskSwitcher tasks={tasks} draft={draft} current={task?.id ?? ''} onChange={setTaskId} />
        {choice ? (
          <TapShield key={choice.group}>
            <ChoicePicker
              options={section.tasks
                .filter(({ choiceGroup }) => choiceGroup === choice.group)
                .map(({ id, prompt }) => ({ id, text: prompt }))}
              busy={runner.busy !== null}
              onPick={(id) => pick(choice.group, id)}
            />
          </TapShield>
        ) : (
          task && (
            <View key={task.id} style={styles.page}>
              <PromptCard task={task} />
              <LetterBrief bullets={task.bullets} tone={task.tone} />
              <TaskAnswer task={task} draft={draft} isLocked={isGrading || isClosed} isTooShort={isTooShort} />
            </View>
          )
        )}
      </KeyboardScrollView>
      <ConfirmSheet
        isOpen={isAsking && !isTimeUp && runner.busy === null}
        onClose={() => setAsking(false)}
        title={t('exam.section.confirmTitle')}
        description={t('exam.writing.emptyTasks', { count: empty })}
        confirm={t('exam.writing.submit')}
        onConfirm={submit}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({ page: { gap: 12 } });
