import { successTick, tick } from '@/platform/haptics';
import type { OnLevel, RecorderService, SpeechSpan, Take } from '@/services/device.types';
import type { RecorderError } from '@/services/errors';
import { asRecorderError, isCancelled, MicrophoneSilent } from '../recording/recorder-error';
import { type Ears, openEars } from './auto-listen-ears';
import type { LiveTurn } from './live-turn.types';
import type { VadOptions, VadState } from './vad';
import { withLevel } from './voice-wave';

/** How much longer the app listens when the learner says that they aren't done. */
export const KEEP_GOING_MS = 4000;
/** A microphone that stays dead for this long won't come back by itself. */
const DEAF_MS = 2000;

export type ListenState = 'off' | 'opening' | 'waiting' | 'speaking' | 'ending';

export type ListenView = {
  state: ListenState;
  /** The newest meter values, oldest first. */
  levels: readonly number[];
  /** How much of the silence that ends the answer has passed, from 0 to 1. */
  endProgress: number;
  /** The learner has finished, and the take is on its way to the screen. */
  isHandingOver: boolean;
};

export type ListenOptions = VadOptions & {
  recorder: RecorderService;
  /** For graded answers: only a take that is good enough is handed over. */
  strictQuality?: boolean;
  /** Makes the upload that runs while the learner speaks. */
  live?: () => LiveTurn | null;
  onComplete: (durationMs: number, take: Take, finishedAt: number, live?: LiveTurn) => void;
  onNoSpeech: () => void;
  onBadTake: (take: Take) => void;
  onError: (error: RecorderError) => void;
};

/** From the request to open the microphone until it is free again. */
type Turn = {
  recorder: RecorderService;
  /** Nobody waits for this turn's answer any more. */
  isDropped: boolean;
  microphone: 'opening' | 'open' | 'closing';
  isHandingOver: boolean;
  /** Only while the app listens. */
  ears: Ears | null;
  live: LiveTurn | null;
  heardAt: number;
  clock: ReturnType<typeof setTimeout> | undefined;
};

export const OFF: ListenView = { state: 'off', levels: [], endProgress: 0, isHandingOver: false };
const STATES = { waiting: 'waiting', speaking: 'speaking', trailing: 'ending' } as const;

/** Listens until the learner has spoken, then closes the microphone and hands the take over. One turn at a time. */
export function createAutoListener(firstOptions: ListenOptions, onChange: (view: ListenView) => void) {
  let options = firstOptions;
  let view = OFF;
  let turn: Turn | null = null;
  /** A new turn was asked for while a dropped one still held the microphone. */
  let isAskedAgain = false;
  /** The system's question had hidden the screen as the learner refused the microphone, so it hasn't heard of that. */
  let missedRefusal: RecorderError | null = null;

  function show(change: Partial<ListenView>) {
    view = { ...view, ...change };
    onChange(view);
  }

  /** A recording that was taken away from this turn is no fault: nothing was heard, and the screen may ask again. */
  function fail(error: unknown) {
    if (isCancelled(error)) options.onNoSpeech();
    else options.onError(asRecorderError(error));
  }

  function open() {
    if (turn) {
      isAskedAgain = turn.isDropped;
      return;
    }
    if (missedRefusal) {
      const refusal = missedRefusal;
      missedRefusal = null;
      // Asked once more right away, the learner would refuse for good: the system doesn't ask a third time.
      return options.onError(refusal);
    }
    turn = {
      recorder: options.recorder,
      isDropped: false,
      microphone: 'opening',
      isHandingOver: false,
      ears: null,
      live: null,
      heardAt: 0,
      clock: undefined,
    };
    show({ ...OFF, state: 'opening' });
    void begin(turn);
  }

  async function begin(mine: Turn) {
    try {
      await mine.recorder.start((...buffer) => hear(mine, buffer));
    } catch (error) {
      const failure = asRecorderError(error);
      if (mine.isDropped && failure.code === 'permission') missedRefusal = failure;
      return settle(mine, () => fail(failure));
    }
    mine.microphone = 'open';
    if (mine.isDropped) return closeMicrophone(mine);
    const ears = openEars(
      () => options,
      (heard) => heed(mine, heard),
    );
    if (ears.isNeural) mine.live = options.live?.() ?? null;
    mine.ears = ears;
    mine.heardAt = ears.openedAt;
    watch(mine);
    show({ state: 'waiting' });
    tick();
  }

  function hear(mine: Turn, buffer: Parameters<OnLevel>) {
    const { ears } = mine;
    if (ears === null) return;
    const [level, , pcm] = buffer;
    show({ levels: withLevel(view.levels, level) });
    mine.live?.push(pcm);
    ears.hear(...buffer);
    // Without the model, nothing tells in time when the speech begins.
    if (!ears.isNeural) dropLive(mine);
  }

  function heed(mine: Turn, heard: VadState) {
    // The answer may end in the middle of a buffer, whose other frames no longer count.
    if (mine.ears === null) return;
    mine.heardAt = Date.now();
    if (heard.phase === 'end') {
      void handOver(mine, { atOnce: true });
    } else if (heard.phase === 'noSpeech') {
      void giveUp(mine, () => options.onNoSpeech());
    } else {
      if (heard.speech && mine.live && !mine.live.started) mine.live.begin(heard.speech.startMs);
      const state = STATES[heard.phase];
      if (state !== view.state || heard.progress !== view.endProgress) show({ state, endProgress: heard.progress });
    }
  }

  /** The detector only knows the time when it hears something, so a dead microphone needs a clock of its own. */
  function watch(mine: Turn) {
    const silentMs = Date.now() - mine.heardAt;
    if (silentMs < DEAF_MS) {
      mine.clock = setTimeout(watch, DEAF_MS - silentMs, mine);
      return;
    }
    void giveUp(mine, () => options.onError(new MicrophoneSilent()));
  }

  function stopListening(mine: Turn) {
    clearTimeout(mine.clock);
    mine.ears = null;
  }

  async function handOver(mine: Turn, stopping?: { atOnce: boolean }) {
    const { ears } = mine;
    if (ears === null) return;
    const { speech } = ears.state;
    const finishedAt = Date.now();
    stopListening(mine);
    mine.microphone = 'closing';
    mine.isHandingOver = true;
    if (speech && !options.strictQuality) mine.live?.end(speech);
    else dropLive(mine);
    show({ ...OFF, isHandingOver: true });

    let report: () => void;
    try {
      const take = await mine.recorder.stop(stopping);
      if (take.isCutOff) throw new MicrophoneSilent();
      report = speech ? await judge(mine, take, speech, ears, finishedAt) : () => options.onNoSpeech();
    } catch (error) {
      report = () => fail(error);
    }
    settle(mine, report);
  }

  /** Cuts the take to its speech, and answers how the screen has to hear of it. */
  async function judge(mine: Turn, take: Take, speech: SpeechSpan, ears: Ears, finishedAt: number) {
    if (!mine.isDropped) successTick();
    const cut = mine.recorder.trim ? await mine.recorder.trim(take, speech) : { ...take, speech };
    // The model hears a soft voice that the levels alone would take for silence.
    const isClear = ears.isNeural && (!options.strictQuality || cut.verdict === 'tooQuiet');
    if (!isClear && cut.verdict !== 'ok') return () => options.onBadTake(cut);
    return () => {
      const live = mine.live ?? undefined;
      mine.live = null;
      options.onComplete(take.durationMs, cut, finishedAt, live);
    };
  }

  async function giveUp(mine: Turn, report: () => void) {
    stopListening(mine);
    dropLive(mine);
    show(OFF);
    await closeMicrophone(mine, report);
  }

  async function closeMicrophone(mine: Turn, report?: () => void) {
    mine.microphone = 'closing';
    await mine.recorder.cancel().catch(() => {});
    settle(mine, report);
  }

  function dropLive(mine: Turn) {
    mine.live?.cancel();
    mine.live = null;
  }

  /** The microphone is free again: tells the screen, unless it no longer wants to know. */
  function settle(mine: Turn, report?: () => void) {
    turn = null;
    show(OFF);
    if (!mine.isDropped) report?.();
    dropLive(mine);
    if (mine.isDropped && isAskedAgain) {
      isAskedAgain = false;
      open();
    }
  }

  /** Throws the turn away, also an answer that is being handed over. */
  function drop() {
    isAskedAgain = false;
    if (turn === null || turn.isDropped) return;
    const mine = turn;
    mine.isDropped = true;
    stopListening(mine);
    dropLive(mine);
    show(OFF);
    // Closed once only: the next recording may be another screen's.
    if (mine.microphone === 'open') void closeMicrophone(mine);
    // Spares the learner a microphone that opens only to be closed; the turn itself still waits for its start.
    if (mine.microphone === 'opening') void mine.recorder.cancel().catch(() => {});
  }

  return {
    setOptions(next: ListenOptions) {
      options = next;
    },
    open,
    drop,
    /** Stops listening. An answer that has ended is still handed over. */
    close() {
      if (turn?.isHandingOver && !turn.isDropped) return;
      drop();
    },
    /** Asks for the microphone anew, unless the learner has begun to speak. */
    startOver() {
      if (view.state !== 'opening' && view.state !== 'waiting') return;
      drop();
      open();
    },
    /** The learner isn't done: silence counts anew, and only after a while. */
    keepGoing() {
      if (turn?.ears) heed(turn, turn.ears.hold(KEEP_GOING_MS));
    },
    /** Ends the answer now, as if the silence after it had passed. */
    sendNow() {
      if (turn) void handOver(turn);
    },
  };
}
