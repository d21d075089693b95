import { getConfig } from '@/core/remote-config';
import { services } from '@/services';
import { logFailure } from '@/services/diagnostics-log';
import { hasCode } from '@/services/errors';
import type { ConversationLine } from '@/services/http/conversation/conversation.records';
import type { SpokenLanguage, StartOptions } from '@/services/http/conversation/conversation.types';
import { currentSession } from '@/shell/session-end';
import type { Take } from '@/sound/device.types';
import type { RecorderError } from '@/sound/recorder/recorder-error';
import { faultOf } from '@/sound/recorder/take-quality';
import type { LiveTurn } from '@/voice/listening/live-turn.types';
import {
  answered,
  type ConversationState,
  isLearnersTurn,
  isTooNoisy,
  NOT_STARTED,
  opened,
  waitsForTap,
} from './conversation-state';
import { newRequestId } from './ids';
import { conversationSettled, noteTurn } from './last-turn';
import { createLiveTurn, type LiveUpload } from './live/live-turn';
import { createSpokenTurn, type ReportTiming, type SpokenTurn } from './spoken-turn';
import { countHandsFreeTurn } from './voice-hint';

type CycleOptions = {
  onChange: (state: ConversationState) => void;
  /** The line with which a conversation opens. */
  onOpening: (line: ConversationLine) => void;
  onReply: (line: ConversationLine, report?: ReportTiming) => void;
};

/** The conversation that a scenario led to last. It is taken up again if it is still open. */
const sessionOf = new Map<string, string>();

/** One conversation with the gateway: its start, and each turn from the finished take to the answer. */
export function createTurnCycle({ onChange, onOpening, onReply }: CycleOptions) {
  let state = NOT_STARTED;
  /** Counts up at every start and at the end. An answer to a request of an earlier number is ignored. */
  let run = 0;
  let startedWith: { scenarioId: string; options: StartOptions } | null = null;
  let isHandsFree = false;
  let lastTurn: SpokenTurn | null = null;
  /** The learner spoke anew after a failed turn, which the gateway may have counted and answered. */
  let mayLackTurn = false;
  const isInDoubt = () => mayLackTurn || lastTurn?.mayHaveCounted() === true;
  /** The upload of the turn that is being spoken or sent. Text that arrives for an earlier upload isn't shown. */
  let live: LiveUpload | null = null;

  function change(next: Partial<ConversationState>) {
    state = { ...state, ...next };
    onChange(state);
  }

  function abandon() {
    run += 1;
    mayLackTurn = false;
    lastTurn = null;
    live = null;
  }

  /** Tells, after a wait, whether it is still this conversation and this learner. */
  function stillWanted() {
    const mine = run;
    const learner = currentSession();
    return () => mine === run && learner === currentSession();
  }

  const spokenLanguage = () => (state.session?.rescueL1 ? state.spokenAs : undefined);

  async function start(scenarioId: string, options: StartOptions) {
    startedWith = { scenarioId, options };
    abandon();
    const isWanted = stillWanted();
    try {
      const last = sessionOf.get(scenarioId);
      if (last) await conversationSettled(last);
      if (!isWanted()) return;
      const session = await services.conversation.start(scenarioId, options);
      if (!isWanted()) return;
      sessionOf.set(scenarioId, session.sessionId);
      abandon();
      change(opened(session));
      const lastLine = state.lines.at(-1);
      if (session.pending?.kind === 'reply') onReply(session.pending.ai);
      else if (state.phase === 'idle' && lastLine) onOpening(lastLine);
    } catch (error) {
      if (!isWanted()) return;
      abandon();
      logFailure('conversation.start', error);
      change({ phase: 'error', startError: error });
    }
  }

  async function send(turn: SpokenTurn, releasedAt: number, upload?: LiveUpload) {
    const isWanted = stillWanted();
    const spoken = spokenLanguage();
    if (lastTurn !== turn && lastTurn?.mayHaveCounted()) mayLackTurn = true;
    lastTurn = turn;
    live = upload ?? null;
    change({ phase: 'sending', failed: false, heard: upload ? state.heard : null });
    // Also once the screen has closed, which forgets `mayLackTurn`.
    let mustAsk = mayLackTurn;
    async function deliver(isWanted: () => boolean, live?: LiveUpload) {
      const missed = mustAsk ? await findMissedTurn(isWanted) : null;
      mustAsk = false;
      return missed ?? turn.send({ releasedAt, spoken, live, isWanted });
    }
    try {
      const answer = deliver(isWanted, upload);
      noteTurn(turn.sessionId, answer, {
        again: () => deliver(() => true),
        isFirst: state.rescue === null && state.lines.every(({ speaker }) => speaker === 'ai'),
      });
      const result = await answer;
      if (!isWanted()) return;
      lastTurn = null;
      live = null;
      if ('session' in result) return showMissedTurn(result);
      const { outcome, report } = result;
      if (isHandsFree) countHandsFreeTurn();
      const spokenAs = spoken === 'l1' ? 'target' : state.spokenAs;
      change({ ...answered(state, outcome), badTakes: 0, notHeard: false, spokenAs });
      if (outcome.kind === 'reply') onReply(outcome.ai, report);
      else report();
    } catch (error) {
      if (!isWanted()) return;
      live = null;
      change({ phase: state.rescue ? 'rescue' : 'idle', heard: null, ...afterFailure(error, turn.take) });
    }
  }

  /**
   * Asks what the gateway has, before a second answer to the same line goes out: it would be taken for the answer to a
   * line that the learner hasn't heard. Answers the conversation as it stands when the failed turn had arrived.
   */
  async function findMissedTurn(isWanted: () => boolean): Promise<ConversationState | null> {
    const { session, lines } = state;
    const learner = currentSession();
    // Starting a conversation that is open only takes it up again.
    const held = startedWith && (await services.conversation.start(startedWith.scenarioId, startedWith.options));
    if (isWanted()) mayLackTurn = false;
    // Nothing goes out in the next learner's name.
    if (learner !== currentSession()) return state;
    if (!held || held.sessionId !== session?.sessionId) return null;
    const next = opened(held);
    return next.lines.length > lines.length ? next : null;
  }

  function showMissedTurn(next: ConversationState) {
    change({ ...next, elapsed: state.elapsed, usedWords: new Set([...state.usedWords, ...next.usedWords]) });
    const reply = next.lines.at(-1);
    if (reply) onReply(reply);
  }

  function afterFailure(error: unknown, take: Take): Partial<ConversationState> {
    if (hasCode(error, 'conversation_finished')) return { phase: 'finished', rescue: null };
    // The gateway has forgotten the conversation: only a new one helps.
    if (hasCode(error, 'not_found')) return { ...NOT_STARTED, phase: 'error' };
    if (isHandsFree && hasCode(error, 'audio_quality')) return afterBadTake();
    logFailure('conversation.turn', error, take);
    return { failed: { error } };
  }

  const afterBadTake = () => ({ badTakes: state.badTakes + 1, notHeard: true });

  function makeLiveTurn(): LiveTurn | null {
    const { liveUpload, liveText } = getConfig();
    const transport = services.conversation.live;
    if (!state.session || !liveUpload.enabled || !transport || isInDoubt()) return null;
    const mine = createLiveTurn({
      transport,
      sessionId: state.session.sessionId,
      requestId: newRequestId('l'),
      chunkMs: liveUpload.chunkMs,
      wantHeard: liveText !== 'off',
      spoken: spokenLanguage,
      onText(text, final) {
        if (live === mine && (final || liveText === 'during')) change({ heard: { text, final } });
      },
    });
    live = mine;
    change({ heard: null });
    return mine;
  }

  return {
    start,
    /** For when the screen closes: answers that are still on their way are ignored. */
    abandon,
    reload() {
      if (state.phase === 'loading') return;
      change({ phase: 'loading' });
      if (startedWith) void start(startedWith.scenarioId, startedWith.options);
    },
    setHandsFree(isOn: boolean) {
      isHandsFree = isOn;
    },
    tick: () => change({ elapsed: state.elapsed + 1 }),
    setSpokenAs: (spokenAs: SpokenLanguage) => change({ spokenAs }),

    makeLiveTurn,
    submit(take: Take, releasedAt: number, fed?: LiveTurn) {
      const upload = live !== null && live === fed ? live : undefined;
      if (!state.session || !isLearnersTurn(state)) return fed?.cancel();
      // It was made for a conversation that has been started anew since.
      if (!upload) fed?.cancel();
      void send(createSpokenTurn(state.session.sessionId, take), releasedAt, upload);
    },
    retry() {
      if (lastTurn && isLearnersTurn(state)) void send(lastTurn, Date.now());
    },

    notePress: () => change({ tooShort: null, failed: false, audioProblem: null }),
    noteTooShort: (tooShort: RecorderError) => change({ tooShort }),
    noteBadHold: (take: Take) => change({ audioProblem: faultOf(take) }),
    noteBadTake: () => change(afterBadTake()),
    noteSilence: () => change({ micOff: true }),
    noteRecorderError(error: RecorderError) {
      if (error.code === 'cancelled') return;
      logFailure('conversation.recorder', error);
      change({ audioProblem: error });
    },
    /** Switches the microphone off, or on again whatever had closed it. */
    toggleMic() {
      if (!waitsForTap(state)) return change({ micOff: true, notHeard: false });
      const badTakes = isTooNoisy(state) ? 0 : state.badTakes;
      change({ micOff: false, notHeard: false, failed: false, audioProblem: null, badTakes });
    },
    forgetBadTakes: () => change({ badTakes: 0, micOff: false }),
  };
}

export type TurnCycle = ReturnType<typeof createTurnCycle>;
