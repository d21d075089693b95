import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import type { SpeakingSection } from '@/services/http/exam/exam-speaking.records';
import { useScreenInFront, useScreenSeen } from '@/voice/use-screen-seen';
import { useDeadline } from '../clocks/deadline';
import { useSecondsToSend } from '../clocks/section-clock';
import type { SectionProps } from '../section-props';
import { createExaminer } from './examiner';
import { createSpeakingFlow } from './speaking-flow';
import { pendingChoice } from './speaking-rules';

/** Joins the flow to the screen's life: the examiner's turns, the clocks, leaving the app, and the grading. */
export function useSpeakingFlow({ exam, attempt, section, runner, exchange }: SectionProps<SpeakingSection>) {
  const isSeen = useScreenSeen();
  const [flow] = useState(() => createSpeakingFlow({ exam, attemptId: attempt.id, section, exchange }));
  const [examiner] = useState(() => createExaminer(exam, attempt.id, section.key));
  useEffect(() => flow.open(), [flow]);
  useEffect(() => flow.follow(section), [flow, section]);

  const state = useSyncExternalStore(flow.subscribe, flow.getState);
  const { phase, deadlineAt } = state;
  const slot = state.slots[state.index];
  const choice = phase === 'finished' ? pendingChoice(state.section) : null;

  // A turn belongs to the question's id: a new record of the same question doesn't begin it again.
  const spokenId = isSeen && phase !== 'recording' ? slot?.question.id : undefined;
  const ask = useEffectEvent(async () => {
    if (slot && flow.getState().phase === 'examiner' && (await examiner.ask(slot.question))) {
      flow.examinerDone(slot.question.id);
    }
  });
  useEffect(() => {
    if (spokenId === undefined) return;
    void ask();
    return examiner.hush;
  }, [spokenId, examiner]);

  const seconds = useDeadline(deadlineAt, phase === 'prep' ? flow.prepDone : () => flow.stopTake());

  const sectionSeconds = useSecondsToSend(section, () => void runner.seeToEnd(section.key, 'grade', flow.isComplete));
  const isTimeUp = sectionSeconds === 0 && phase !== 'recording' && phase !== 'uploading';

  const isInFront = useScreenInFront();
  const isInterrupted = !isSeen || !isInFront;
  // A take that goes on beyond the section's end would come too late to count.
  const isCut = isInterrupted || sectionSeconds === 0;
  // Not while the microphone opens: the system's question about it takes the app out of the foreground, too.
  const mustStop = isCut && phase === 'recording' && deadlineAt !== null;
  useEffect(() => {
    if (mustStop) flow.stopTake(isInterrupted);
  }, [mustStop, isInterrupted, flow]);

  const isGradable = phase === 'finished' && choice === null;
  const { gradeSpeaking } = runner;
  useEffect(() => {
    if (isGradable) void gradeSpeaking(section.key);
  }, [isGradable, gradeSpeaking, section.key]);

  const isTooShort = runner.error === 'exam.errors.tooShort';
  useEffect(() => {
    if (isTooShort && !isTimeUp) flow.sayMore();
  }, [isTooShort, isTimeUp, flow]);

  return { flow, examiner, state, slot, choice, seconds, sectionSeconds, isTimeUp, isTooShort };
}
