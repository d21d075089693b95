import { createListeners } from '@/core/listeners';
import { services } from '@/services';
import { errorCodeOf, type ServiceErrorCode } from '@/services/errors';
import type { SpeakingSection } from '@/services/http/exam/exam-speaking.records';
import { currentSession } from '@/shell/session-end';
import type { Take } from '@/sound/device.types';
import { isCancelled, RecorderError } from '@/sound/recorder/recorder-error';
import { type AttemptErrorKey, attemptErrorKey } from '../attempt-error';
import { deadlineIn } from '../clocks/deadline';
import type { SectionExchange } from '../exchange/section-exchange';
import { createTakeExchange, type TakeFate } from '../exchange/take-exchange';
import {
  canKeepTalking,
  flattenSpeaking,
  initSpeaking,
  resumeIndex,
  type SpeakingAction,
  type SpeakingSlot,
  type SpeakingState,
  speakingReducer,
  takeLimit,
  withNextQuestion,
} from './speaking-rules';
import { hasArrived, type UnsentTake, unsentTakeStore } from './unsent-take';

type FlowError =
  | AttemptErrorKey
  | `exam.speaking.${'mic' | 'tooShort'}`
  | `exam.attempt.${'takeUnsent' | 'takeRefused' | 'takeCutOff' | 'tooLittleSpeech'}`;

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

/** The same take would only be refused again. */
const REFUSALS: Partial<Record<ServiceErrorCode, FlowError>> = {
  audio_quality: 'exam.errors.noSpeech',
  too_short: 'exam.speaking.tooShort',
  turn_too_long: 'exam.attempt.takeRefused',
  validation_error: 'exam.attempt.takeRefused',
};

const DOUBLE_TAP_MS = 400;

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
  const session = currentSession();
  const isSameSession = () => session === currentSession();
  const { subscribe, notify } = createListeners();
  const { key } = section;
  const kept = unsentTakeStore(attemptId, key, isSameSession);
  const takes = createTakeExchange(exam, attemptId, key, exchange);

  const slots = flattenSpeaking(section);
  let state: FlowState = {
    ...initSpeaking(startIndex(slots, exchange.latest().index), slots),
    section,
    slots,
    error: null,
    deadlineAt: null,
    isDeviceFull: false,
  };
  let unsent: UnsentTake | null = null;
  let isRunning = false;
  let isClosed = false;
  let tappedAt = 0;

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

  function dropTake() {
    unsent = null;
    kept.drop();
  }

  function discard(error: FlowError | null) {
    dropTake();
    dispatch({ type: 'discarded' }, { error });
  }

  function conclude({ take, before }: UnsentTake, fate: TakeFate) {
    const error = errorOfCut(take);
    switch (fate.kind) {
      case 'heard':
        dropTake();
        follow(withNextQuestion(state.section, before.id, fate.result));
        return dispatch(
          { type: 'uploaded', seconds: fate.result.seconds, transcript: fate.result.transcript },
          { error },
        );
      case 'arrived':
        dropTake();
        follow(fate.section);
        return update({ ...initSpeaking(state.index, state.slots), error });
      case 'failed': {
        const code = errorCodeOf(fate.failure);
        const refusal = code && REFUSALS[code];
        if (refusal) discard(refusal);
        else dispatch({ type: 'uploadFailed' }, { error: attemptErrorKey(fate.failure) });
      }
    }
  }

  async function send(take: UnsentTake) {
    unsent = take;
    update({ isDeviceFull: !(await kept.keep(take)) });
    conclude(take, await takes.send(take));
  }

  /** A take that the gateway has already must be neither sent again nor given up: the next one would pass for it. */
  async function ifMissing(goOn: (take: UnsentTake) => void) {
    const take = unsent;
    if (!take || state.phase !== 'uploadFailed') return;
    dispatch({ type: 'retry' }, { error: null });
    // One that still waits when the screen closes stays kept, and the next visit offers it again.
    const fate = await takes.settle(take, () => !isClosed);
    if (fate.kind !== 'missing') return conclude(take, fate);
    follow(fate.section);
    const seconds = state.slots[indexOf(take.before.id)]?.question.seconds ?? 0;
    goOn({ ...take, before: { ...take.before, seconds } });
  }

  async function startTake() {
    const asked = question();
    if (!asked || (state.phase !== 'ready' && state.phase !== 'answered')) return;
    tappedAt = performance.now();
    dispatch({ type: 'record' }, { error: null });
    try {
      await services.recorder.start();
      isRunning = !isClosed;
      update({ deadlineAt: deadlineIn(takeLimit(asked, state.talked)) });
    } catch (failure) {
      const error = failure instanceof RecorderError ? 'exam.speaking.mic' : 'exam.errors.generic';
      dispatch({ type: 'discarded' }, { error: isCancelled(failure) ? null : error });
    }
  }

  /** `isInterrupted`: the learner was still talking. */
  async function stopTake(isInterrupted = false) {
    const asked = question();
    if (!isRunning || !asked) return;
    isRunning = false;
    update({ deadlineAt: null });
    const before = { id: asked.id, seconds: asked.seconds };
    let recorded: Take;
    try {
      recorded = await services.recorder.stop();
    } catch (failure) {
      return dispatch({ type: 'discarded' }, { error: isCancelled(failure) ? null : 'exam.speaking.mic' });
    }
    const take = { ...recorded, isCutOff: recorded.isCutOff || isInterrupted };
    if (take.verdict === 'tooShort') return discard('exam.speaking.tooShort');
    dispatch({ type: 'recorded' }, { error: errorOfCut(take) });
    await send({ take, before });
  }

  /** A take that an earlier visit couldn't send is offered again. */
  function restoreTake() {
    const take = kept.load();
    const index = indexOf(take?.before.id);
    const asked = state.slots[index]?.question;
    // One that can't be read now, as on a full device, may be at the next visit.
    if (!take) return;
    if (!asked || hasArrived(take, asked, exchange.latest())) return dropTake();
    unsent = take;
    update({ ...initSpeaking(index, state.slots), phase: 'uploadFailed', error: 'exam.attempt.takeUnsent' });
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
    tapMicrophone() {
      if (state.phase !== 'recording') void startTake();
      else if (performance.now() - tappedAt >= DOUBLE_TAP_MS) void stopTake();
    },
    retry: () => void ifMissing((take) => void send(take)),
    giveUpTake: () => void ifMissing(() => discard(null)),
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
