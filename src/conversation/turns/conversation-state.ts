import { usedWords } from '@/core/words';
import type {
  ConversationLine,
  ConversationSession,
  TurnOutcome,
} from '@/services/http/conversation/conversation.records';
import type { SpokenLanguage } from '@/services/http/conversation/conversation.types';
import type { RecorderError } from '@/sound/recorder/recorder-error';

export type ConversationPhase = 'loading' | 'error' | 'idle' | 'recording' | 'sending' | 'rescue' | 'finished';
export type Rescue = Extract<TurnOutcome, { kind: 'rescue' }>['rescue'];
type Reply = Extract<TurnOutcome, { kind: 'reply' }>;

export type ConversationState = {
  session: ConversationSession | null;
  /** Whether the button records is known to the button alone. */
  phase: Exclude<ConversationPhase, 'recording'>;
  /** Why there is no conversation, in the phase "error". */
  startError: unknown;
  lines: readonly ConversationLine[];
  /** The ids of the target words that the learner has said. */
  usedWords: ReadonlySet<string>;
  turnsDone: number;
  /** The scene has ended, but the learner may talk on. */
  sceneClosed: boolean;
  rescue: Rescue | null;
  /** Who read the last reply: the AI, or the phone while the AI voice is busy. */
  voice: Reply['voice'];
  elapsed: number;
  /** The language that the learner declares for the next turn. */
  spokenAs: SpokenLanguage;
  /** What the gateway makes of the turn that is being spoken or sent. */
  heard: { text: string; final: boolean } | null;
  /** Why the last turn has no answer. */
  failed: false | { error: unknown };
  tooShort: RecorderError | null;
  /** Why there is no take to send. */
  audioProblem: RecorderError | null;
  /** Hands-free listening rests until the learner taps. */
  micOff: boolean;
  /** Hands-free takes in a row that were of no use. */
  badTakes: number;
  notHeard: boolean;
};

export const NOT_STARTED: ConversationState = {
  session: null,
  phase: 'loading',
  startError: null,
  lines: [],
  usedWords: new Set(),
  turnsDone: 0,
  sceneClosed: false,
  rescue: null,
  voice: 'ai',
  elapsed: 0,
  spokenAs: 'target',
  heard: null,
  failed: false,
  tooShort: null,
  audioProblem: null,
  micOff: false,
  badTakes: 0,
  notHeard: false,
};

/** The gateway tells only with a reply which of the target words were in it; of earlier ones the lines tell. */
function wordsSaidIn({ targetWords, history }: ConversationSession): ReadonlySet<string> {
  const lines = history.filter(({ speaker }) => speaker === 'learner').map(({ text }) => text);
  const said = usedWords(
    targetWords.map(({ text }) => text),
    lines,
  );
  return new Set(targetWords.filter(({ text }) => said.includes(text)).map(({ wordId }) => wordId));
}

/** Where a conversation stands that has just been started, or taken up again. */
export function opened(session: ConversationSession): ConversationState {
  const { turns, history, pending } = session;
  const isUsedUp = turns !== undefined && turns.done >= turns.limit;
  const sceneClosed = turns !== undefined && turns.done >= turns.max && !isUsedUp;
  const state: ConversationState = {
    ...NOT_STARTED,
    session,
    phase: isUsedUp ? 'finished' : 'idle',
    lines: history,
    usedWords: wordsSaidIn(session),
    turnsDone: turns?.done ?? 0,
    elapsed: Math.floor(session.elapsedSeconds),
    sceneClosed,
    micOff: sceneClosed,
  };
  if (pending === null) return state;
  if (pending.kind === 'rescue') return answered(state, pending);

  // The history may hold the pending reply already, and then the count does too.
  const isSame = (one: ConversationLine, other: ConversationLine) =>
    one.id === other.id && one.speaker === other.speaker;
  const lines = history.filter((line) => !isSame(line, pending.learner) && !isSame(line, pending.ai));
  const isCounted = history.some((line) => isSame(line, pending.ai));
  return answered({ ...state, lines, turnsDone: state.turnsDone - (isCounted ? 1 : 0) }, pending);
}

export function answered(state: ConversationState, outcome: TurnOutcome): ConversationState {
  if (outcome.kind === 'rescue') return { ...state, phase: 'rescue', rescue: outcome.rescue, heard: null };
  const sceneClosed = outcome.done && outcome.canContinue === true;
  return {
    ...state,
    phase: outcome.done && !sceneClosed ? 'finished' : 'idle',
    lines: [...state.lines, outcome.learner, outcome.ai],
    usedWords: new Set([...state.usedWords, ...outcome.wordsHit]),
    turnsDone: outcome.turn ?? state.turnsDone + 1,
    voice: outcome.voice,
    rescue: null,
    heard: null,
    sceneClosed,
    micOff: sceneClosed,
  };
}

const BAD_TAKES_FOR_BUTTON = 2;

export const isLearnersTurn = ({ phase }: ConversationState) => phase === 'idle' || phase === 'rescue';

export const isTooNoisy = ({ badTakes }: ConversationState) => badTakes >= BAD_TAKES_FOR_BUTTON;

/** Hands-free listening doesn't come back by itself from any of these. */
export const waitsForTap = (state: ConversationState) =>
  state.micOff || state.failed !== false || state.audioProblem !== null || isTooNoisy(state);
