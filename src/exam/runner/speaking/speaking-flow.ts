import { createListeners } from '@/core/listeners';
import { wait } from '@/core/wait';
import { gatewayNow, services } from '@/services';
import { errorCodeOf, leavesDoubt, RecorderError, type ServiceErrorCode } from '@/services/errors';
import type { ExamSection } from '@/services/http/exam/exam-attempt.records';
import type { SpeakingSection } from '@/services/http/exam/exam-speaking.records';
import { currentSession } from '@/shell/session-end';
import { isCancelled } from '@/voice/recording/recorder-error';
import { type AttemptErrorKey, attemptErrorKey } from '../attempt-error';
import { deadlineIn } from '../clocks/deadline';
import { loadDraft, saveDraft } from '../drafts/exam-drafts';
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
  | `exam.attempt.${'takeUnsent' | 'takeRefused' | 'tooLittleSpeech'}`;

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
/** How long the gateway may still be listening to a take that was on its way when the app was closed. */
const ARRIVAL_MS = 30_000;
/** The same after a failure that leaves doubt: a proxy or a connection can give up long before the gateway is done. */
const ARRIVAL_AFTER_FAILURE_MS = 10_000;
const LOOK_AGAIN_MS = 2000;

/** By attempt. An upload goes on when its screen is closed, and the next visit must wait for its end. */
const uploads = new Map<string, Promise<unknown>>();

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
  /** Answers the section as the gateway has it now, or null. */
  look: () => Promise<ExamSection | null>;
};

/** Takes a learner through the questions of a speaking section: recording, sending, and what comes next. */
export function createSpeakingFlow({ exam, attemptId, section, look }: FlowOptions) {
  const session = currentSession();
  const isSameSession = () => session === currentSession();
  const { subscribe, notify } = createListeners();
  const { key } = section;
  const kept = unsentTakeStore(attemptId, key, isSameSession);

  const slots = flattenSpeaking(section);
  let state: FlowState = {
    ...initSpeaking(startIndex(slots, loadDraft(attemptId, key).index), slots),
    section,
    slots,
    error: null,
    deadlineAt: null,
    isDeviceFull: false,
  };
  let given = section;
  let unsent: UnsentTake | null = null;
  let isRunning = false;
  let isClosed = false;
  let tappedAt = 0;

  const question = () => state.slots[state.index]?.question;
  const indexOf = (id: string | undefined, list = state.slots) => list.findIndex((slot) => slot.question.id === id);

  function storePlace() {
    if (!isClosed && isSameSession()) saveDraft(attemptId, key, { index: state.index });
  }

  function update(change: Partial<FlowState>) {
    const { index } = state;
    state = { ...state, ...change };
    if (state.index !== index) storePlace();
    notify();
  }

  function dispatch(action: SpeakingAction, change?: Partial<FlowState>) {
    const next = speakingReducer(state.slots)(state, action);
    if (next === state) return;
    const deadlineAt = next.phase === 'prep' ? deadlineIn(question()?.prepS ?? 0) : null;
    update({ ...next, deadlineAt, ...change });
  }

  /** The learner stays at their question, wherever that is in the new list. */
  function takeOver(next: SpeakingSection) {
    const list = flattenSpeaking(next);
    const index = indexOf(question()?.id, list);
    const place = index >= 0 ? { index } : initSpeaking(question() ? resumeIndex(list) : list.length, list);
    update({ section: next, slots: list, ...place });
  }

  function follow(next: SpeakingSection) {
    if (next === given) return;
    given = next;
    takeOver(next);
  }

  function dropTake() {
    unsent = null;
    kept.drop();
  }

  function discard(error: FlowError | null) {
    dropTake();
    dispatch({ type: 'discarded' }, { error });
  }

  /** Asks the gateway what became of the take, and takes over what it has. */
  async function lookUp(take: UnsentTake): Promise<'arrived' | 'missing' | 'closed' | 'unknown'> {
    const fresh = await look();
    if (fresh?.skill !== 'speaking') return 'unknown';
    // The screen moves on, and tells the learner if the take that is still kept didn't count.
    if (fresh.status !== 'open') return 'closed';
    follow(fresh);
    const asked = state.slots[indexOf(take.before.id)]?.question;
    if (asked && !hasArrived(take, asked)) return 'missing';
    dropTake();
    update(initSpeaking(state.index, state.slots));
    return 'arrived';
  }

  async function send(take: UnsentTake) {
    if (!isSameSession()) return;
    kept.noteDueBy(gatewayNow() + ARRIVAL_MS);
    try {
      const upload = services.exam.uploadSpeaking(exam, attemptId, key, take.before.id, take.take);
      uploads.set(attemptId, Promise.allSettled([upload]));
      const result = await upload;
      dropTake();
      takeOver(withNextQuestion(state.section, take.before.id, result));
      dispatch({ type: 'uploaded', seconds: result.seconds, transcript: result.transcript });
    } catch (failure) {
      const code = errorCodeOf(failure);
      const refusal = code && REFUSALS[code];
      if (refusal) return discard(refusal);
      const found = leavesDoubt(failure) || code === 'section_closed' ? await lookUp(take) : 'unknown';
      if (found === 'arrived' || found === 'closed') return;
      kept.noteDueBy(leavesDoubt(failure) ? gatewayNow() + ARRIVAL_AFTER_FAILURE_MS : 0);
      dispatch({ type: 'uploadFailed' }, { error: attemptErrorKey(failure) });
    }
  }

  /**
   * The gateway adds up the takes of a question. One that it has already must not be sent twice, nor be given up: the
   * next take would pass for having arrived.
   */
  async function ifMissing(goOn: (take: UnsentTake) => Promise<void>) {
    const take = unsent;
    if (!take || state.phase !== 'uploadFailed') return;
    dispatch({ type: 'retry' }, { error: null });
    await uploads.get(attemptId);
    let found = await lookUp(take);
    while (found === 'missing' && gatewayNow() < kept.dueBy()) {
      await wait(LOOK_AGAIN_MS);
      // The take stays kept, and the next visit offers it again.
      if (isClosed) return;
      found = await lookUp(take);
    }
    if (found === 'missing') await goOn(take);
    if (found === 'unknown') dispatch({ type: 'uploadFailed' }, { error: 'exam.errors.network' });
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

  async function stopTake() {
    const asked = question();
    if (!isRunning || !asked) return;
    isRunning = false;
    update({ deadlineAt: null });
    const before = { id: asked.id, transcript: asked.transcript, seconds: asked.seconds };
    try {
      unsent = { take: await services.recorder.stop(), before };
    } catch (failure) {
      return dispatch({ type: 'discarded' }, { error: isCancelled(failure) ? null : 'exam.speaking.mic' });
    }
    const take = unsent;
    if (take.take.verdict === 'tooShort') return discard('exam.speaking.tooShort');
    dispatch({ type: 'recorded' });
    update({ isDeviceFull: !(await kept.keep(take)) });
    await send(take);
  }

  /** A take that an earlier visit couldn't send is offered again. */
  function restoreTake() {
    const take = kept.load();
    const index = indexOf(take?.before.id);
    const asked = state.slots[index]?.question;
    if (!take || !asked || hasArrived(take, asked)) return dropTake();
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
    stopTake: () => void stopTake(),
    tapMicrophone() {
      if (state.phase !== 'recording') void startTake();
      else if (performance.now() - tappedAt >= DOUBLE_TAP_MS) void stopTake();
    },
    retry: () => void ifMissing(send),
    giveUpTake: () => void ifMissing(async () => discard(null)),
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
      storePlace();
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
