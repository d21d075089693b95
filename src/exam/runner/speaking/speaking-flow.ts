import { createListeners } from '@/core/listeners';
import { services } from '@/services';
import type { SpeakingSection } from '@/services/http/exam/exam-speaking.records';
import type { Take } from '@/sound/device.types';
import { isCancelled } from '@/sound/recorder/recorder-error';
import { takeErrorKey } from '../../exam-error';
import type { AttemptErrorKey } from '../attempt-error';
import { deadlineIn } from '../clocks/deadline';
import type { SectionExchange } from '../exchange/section-exchange';
import { createTakeExchange, type Refusal, type TakeFate } from '../exchange/take-exchange';
import {
  canKeepTalking,
  flattenSpeaking,
  initSpeaking,
  pendingChoice,
  resumeIndex,
  type SpeakingAction,
  type SpeakingSlot,
  type SpeakingState,
  speakingReducer,
  takeLimit,
  withNextQuestion,
} from './speaking-rules';
import type { UnsentTake } from './unsent-take';

type FlowError = AttemptErrorKey | Refusal | ReturnType<typeof takeErrorKey> | 'exam.attempt.takeCutOff';

export type FlowState = SpeakingState & {
  /** With the takes that were accepted since the gateway last sent it. */
  section: SpeakingSection;
  slots: readonly SpeakingSlot[];
  error: FlowError | null;
  /** The end of the preparation or of the take, whichever runs. */
  deadlineAt: string | null;
  /** The device had no room for the unsent take. */
  isDeviceFull: boolean;
};

/** In an exam the clock runs, so what was said until then counts, and the rest can be said again. */
const errorOfCut = ({ isCutOff }: Take) => (isCutOff ? 'exam.attempt.takeCutOff' : null);

/** The stored place, but never beyond an open question: a choice can put one before it. */
function startIndex(slots: readonly SpeakingSlot[], stored: number | undefined): number {
  const resume = resumeIndex(slots);
  if (stored === undefined) return resume;
  return slots.every(({ question }) => question.transcript) ? stored : Math.min(stored, resume);
}

type FlowOptions = {
  exam: string;
  attemptId: string;
  section: SpeakingSection;
  exchange: SectionExchange;
};

/** Takes a learner through the questions of a speaking section: recording, sending, and what comes next. */
export function createSpeakingFlow({ exam, attemptId, section, exchange }: FlowOptions) {
  const { subscribe, notify } = createListeners();
  const takes = createTakeExchange(
    exam,
    attemptId,
    exchange,
    () => isClosed,
    (trouble) => dispatch({ type: trouble ? 'uploadFailed' : 'recorded' }, trouble ?? { error: null }),
  );

  const slots = flattenSpeaking(section);
  let state: FlowState = {
    ...initSpeaking(startIndex(slots, exchange.latest().index), slots),
    section,
    slots,
    error: null,
    deadlineAt: null,
    isDeviceFull: false,
  };
  let isRunning = false;
  let isClosed = false;

  const question = () => state.slots[state.index]?.question;
  const indexOf = (id: string | undefined, list = state.slots) => list.findIndex((slot) => slot.question.id === id);

  function update(change: Partial<FlowState>) {
    state = { ...state, ...change };
    if (!isClosed && state.index !== exchange.latest().index) exchange.keep({ index: state.index });
    notify();
  }

  function dispatch(action: SpeakingAction, change?: Partial<FlowState>) {
    const next = speakingReducer(state.slots)(state, action);
    if (next === state) return;
    const deadlineAt = next.phase === 'prep' ? deadlineIn(question()?.prepS ?? 0) : null;
    update({ ...next, deadlineAt, ...change });
  }

  /** For each record of the section that comes. The learner stays at their question, wherever that is now. */
  function follow(next: SpeakingSection) {
    const list = flattenSpeaking(next);
    const index = indexOf(question()?.id, list);
    const place = index >= 0 ? { index } : initSpeaking(question() ? resumeIndex(list) : list.length, list);
    update({ section: next, slots: list, ...place });
  }

  const discard = (error: FlowError | null) => dispatch({ type: 'discarded' }, { error });

  async function conclude({ take, before }: Pick<UnsentTake, 'take' | 'before'>, coming: Promise<TakeFate | null>) {
    const fate = await coming;
    const error = errorOfCut(take);
    switch (fate?.kind) {
      case 'heard': {
        const { seconds, transcript } = fate.result;
        follow(withNextQuestion(state.section, before.id, fate.result));
        return dispatch({ type: 'uploaded', seconds, transcript }, { error });
      }
      case 'arrived':
        follow(fate.section);
        return update({ ...initSpeaking(state.index, state.slots), error });
      case 'dropped':
        return discard(fate.error);
    }
  }

  async function startTake() {
    const asked = question();
    if (!asked || (state.phase !== 'ready' && state.phase !== 'answered')) return;
    dispatch({ type: 'record' }, { error: null });
    try {
      await services.recorder.start();
      isRunning = !isClosed;
      update({ deadlineAt: deadlineIn(takeLimit(asked, state.talked)) });
    } catch (failure) {
      discard(isCancelled(failure) ? 'exam.speaking.tooShort' : takeErrorKey(failure));
    }
  }

  /** `isInterrupted`: the learner was still talking. */
  async function stopTake(isInterrupted = false) {
    const asked = question();
    // The learner has finished before the microphone was open.
    const isOpening = !isRunning && state.phase === 'recording';
    if (isOpening && !isInterrupted) return services.recorder.cancel().catch(() => {});
    if (!isRunning || !asked) return;
    isRunning = false;
    update({ deadlineAt: null });
    const before = { id: asked.id, transcript: state.transcript };
    let recorded: Take;
    try {
      recorded = await services.recorder.stop();
    } catch (failure) {
      return discard(isCancelled(failure) ? null : takeErrorKey(failure));
    }
    const take = { ...recorded, isCutOff: recorded.isCutOff || isInterrupted };
    if (take.verdict === 'tooShort') return discard('exam.speaking.tooShort');
    const unsent = { take, before };
    await conclude(unsent, takes.send(unsent));
  }

  /** A take that an earlier visit couldn't hand over goes on its way. */
  function restoreTake() {
    const unsent = takes.findLeft();
    if (!unsent) return;
    update({ ...initSpeaking(indexOf(unsent.before.id), state.slots), phase: 'uploading' });
    void conclude(unsent, takes.goOn(unsent));
  }

  function hurryTake(isGivenUp: boolean) {
    if (state.phase !== 'uploadFailed') return;
    dispatch({ type: 'retry' }, { error: null });
    takes.hurry(isGivenUp);
  }

  return {
    subscribe,
    getState: () => state,
    /** For each record of the section that the gateway sends. */
    follow,
    examinerDone(questionId: string) {
      if (question()?.id === questionId) dispatch({ type: 'examinerDone' });
    },
    prepDone: () => dispatch({ type: 'prepDone' }),
    startTake: () => void startTake(),
    stopTake: (isInterrupted?: boolean) => void stopTake(isInterrupted),
    retry: () => hurryTake(false),
    giveUpTake: () => hurryTake(true),
    /** Nothing that was said is still to arrive, and no question still to be chosen. */
    isComplete: () =>
      !['recording', 'uploading', 'uploadFailed'].includes(state.phase) && !pendingChoice(state.section),
    /** On to the next open question. After a choice or a return, those that follow may be answered already. */
    next() {
      if (state.phase !== 'answered') return;
      const reduce = speakingReducer(state.slots);
      let next = reduce(state, { type: 'next' });
      while (next.phase === 'answered') next = reduce(next, { type: 'next' });
      update({ ...next, error: null });
    },
    /** Back to the last question that has time left, if there is one. */
    sayMore() {
      const index = state.slots.findLastIndex((slot) => canKeepTalking(slot.question, slot.question.seconds));
      if (index >= 0) update({ ...initSpeaking(index, state.slots), error: 'exam.attempt.tooLittleSpeech' });
    },
    /** Returns the function that closes the flow. */
    open() {
      isClosed = false;
      update({});
      restoreTake();
      return () => {
        isClosed = true;
        isRunning = false;
        // Also while the microphone is only opening.
        services.recorder.cancel().catch(() => {});
      };
    },
  };
}

export type SpeakingFlow = ReturnType<typeof createSpeakingFlow>;
