/*
 * Decides, without side effects, which speaking questions are asked and which phase the learner is
 * in. `flattenSpeaking` makes one list of slots from the parts, `resumeIndex` picks a place in it,
 * `initSpeaking` gives the state for that place, and `speakingReducer` moves it on. An index is
 * valid just for the list it was made with, so after `withNextQuestion` the caller flattens again
 * and looks its question up by id.
 */
import type {
  SpeakingPart,
  SpeakingQuestion,
  SpeakingSection,
  SpeakingTakeResult,
} from '@/services/http/exam/exam-speaking.records';

/**
 * Caps one take, not the whole answer: of 45 seconds, a take of 29 leaves 16 for another.
 */
export const MAX_TAKE_SECONDS = 29;
/** With less time left, a take would be over before anything is said, and be refused as too short. */
const LEAST_TAKE_SECONDS = 2;

/** A question to ask. `partIndex` also counts the parts that are skipped. */
export type SpeakingSlot = { partIndex: number; partId: string; question: SpeakingQuestion };

export type SpeakingPhase =
  'examiner' | 'prep' | 'ready' | 'recording' | 'uploading' | 'answered' | 'uploadFailed' | 'finished';

/** `talked`: the seconds of all accepted takes of the question at `index`, as the gateway counted them. */
export type SpeakingState = { index: number; phase: SpeakingPhase; talked: number; transcript: string | null };

export type SpeakingAction =
  | { type: 'examinerDone' | 'prepDone' | 'record' | 'recorded' | 'discarded' | 'uploadFailed' | 'retry' | 'next' }
  | { type: 'uploaded'; seconds: number; transcript: string };

type Parts = Pick<SpeakingSection, 'parts'>;

const isAnswered = (question: SpeakingQuestion) => Boolean(question.transcript);

const awaitsChoice = ({ locked, choice }: SpeakingPart) => Boolean(locked || (choice && !choice.chosen));

/**
 * Leaves locked parts out: they ask nothing either, but must not keep the section from being
 * complete.
 */
export const pendingChoice = ({ parts }: Parts) => parts.find((part) => !part.locked && awaitsChoice(part)) ?? null;

/** A gateway may still list the questions that weren't chosen. Follow-ups to the chosen one are asked. */
export function askedQuestions(part: SpeakingPart): SpeakingQuestion[] {
  if (awaitsChoice(part)) return [];
  const chosen = part.choice?.chosen;
  // Without a choice everything passes. With 'e' chosen, 'd' is dropped unless it was generated.
  return part.questions.filter(({ id, generated }) => !chosen || id === chosen || generated);
}

export const flattenSpeaking = ({ parts }: Parts): SpeakingSlot[] =>
  parts.flatMap((part, partIndex) =>
    askedQuestions(part).map((question) => ({ partIndex, partId: part.id, question })),
  );

export function resumeIndex(slots: readonly SpeakingSlot[]): number {
  const open = slots.findIndex(({ question }) => !isAnswered(question));
  // When all is answered this is the last question. An empty list gives 0, which `initSpeaking`
  // turns into 'finished'.
  return open >= 0 ? open : Math.max(0, slots.length - 1);
}

export function initSpeaking(index: number, slots: readonly SpeakingSlot[]): SpeakingState {
  const question = slots[index]?.question;
  if (!question) return { index, phase: 'finished', talked: 0, transcript: null };
  // Only an unanswered question is read out; an answered one opens at its result.
  if (!isAnswered(question)) return { index, phase: 'examiner', talked: 0, transcript: null };
  return { index, phase: 'answered', talked: question.seconds, transcript: question.transcript };
}

export const speakingReducer =
  (slots: readonly SpeakingSlot[]) =>
  (state: SpeakingState, action: SpeakingAction): SpeakingState => {
    // Keeps `talked` and `transcript`, so an earlier answer outlives a further take that fails.
    const to = (phase: SpeakingPhase) => ({ ...state, phase });
    switch (action.type) {
      case 'examinerDone':
        // A late action gets the same object back. The flow compares by identity and then leaves
        // its deadline untouched.
        if (state.phase !== 'examiner') return state;
        return to((slots[state.index]?.question.prepS ?? 0) > 0 ? 'prep' : 'ready');
      case 'prepDone':
        return state.phase === 'prep' ? to('ready') : state;
      case 'record':
        return state.phase === 'ready' || state.phase === 'answered' ? to('recording') : state;
      case 'recorded':
      case 'retry':
        return to('uploading');
      case 'discarded':
        return to(state.transcript ? 'answered' : 'ready');
      // The new seconds replace `talked`: they already include the earlier takes.
      case 'uploaded':
        return { ...to('answered'), talked: action.seconds, transcript: action.transcript };
      case 'uploadFailed':
        return to('uploadFailed');
      case 'next':
        return initSpeaking(state.index + 1, slots);
    }
  };

type Timed = Pick<SpeakingQuestion, 'talkS'>;

/** The seconds allowed for the next take. */
export const takeLimit = ({ talkS }: Timed, talked: number) =>
  talkS <= 0 ? MAX_TAKE_SECONDS : Math.max(0, Math.min(MAX_TAKE_SECONDS, talkS - talked));

/**
 * Of 45 seconds, 43 talked leave 2, which is enough; 44 leave 1, which is not.
 */
export const canKeepTalking = (question: Timed, talked: number) => takeLimit(question, talked) >= LEAST_TAKE_SECONDS;

type TakeResult = Pick<SpeakingTakeResult, 'transcript' | 'seconds' | 'nextQuestion'>;

function questionsAfterTake(part: SpeakingPart, questionId: string, result: TakeResult): SpeakingQuestion[] {
  const { transcript, seconds, nextQuestion: next } = result;
  const questions = part.questions.map((asked) =>
    asked.id === questionId ? { ...asked, transcript, seconds } : asked,
  );
  // Undefined means the reply says nothing about a next question, unlike null, which says that
  // none follows.
  if (part.mode !== 'follow_up' || next === undefined) return questions;

  const head = questions.slice(0, questions.findIndex(({ id }) => id === questionId) + 1);
  const tail = questions.slice(head.length);
  // Open questions after this one are dropped, unless a later one is answered: then the list stays
  // whole.
  if (next === null) return tail.some(isAnswered) ? questions : head;

  const [following] = tail;
  // A question already listed next keeps its bullets and times and takes only the new text. Any
  // other starts bare and borrows its talking time from a neighbour.
  const followUp: SpeakingQuestion =
    following?.id === next.id
      ? { ...following, text: next.text }
      : { ...next, bullets: [], prepS: 0, talkS: (following ?? head[0])?.talkS ?? 0, transcript: null, seconds: 0 };
  // From a, b, said and a new x this makes a, x, said. Leaving out `next.id` prevents a second
  // entry for an answered question that comes next again.
  return [...head, followUp, ...tail.filter((later) => isAnswered(later) && later.id !== next.id)];
}

/** The section after an accepted take. In a follow-up part the gateway's answer decides what is asked next. */
export function withNextQuestion<Section extends Parts>(
  section: Section,
  questionId: string,
  result: TakeResult,
): Section {
  const parts = section.parts.map((part) =>
    part.questions.some(({ id }) => id === questionId)
      ? { ...part, questions: questionsAfterTake(part, questionId, result) }
      : part,
  );
  return { ...section, parts };
}

/** The answered questions of a follow-up part that came before this one. */
export function followUpHistory({ parts }: Parts, partId: string, questionId: string): SpeakingQuestion[] {
  const part = parts.find(({ id }) => id === partId);
  if (part?.mode !== 'follow_up') return [];
  // An unknown id gives -1, which the `Math.max` below turns into an empty history.
  const place = part.questions.findIndex(({ id }) => id === questionId);
  return part.questions.slice(0, Math.max(0, place)).filter(isAnswered);
}
