import { successTick, tick } from '@/platform/haptics';
import type { OnLevel, RecorderService, SpeechSpan, Take } from '@/sound/device.types';
import {
  asRecorderError,
  isCancelled,
  isRefusal,
  MicrophoneSilent,
  type RecorderError,
  TakeInterrupted,
} from '@/sound/recorder/recorder-error';
import { beginTake, type LearnerTake } from '../recording/learner-take';
import { type Ears, openEars } from './auto-listen-ears';
import type { LiveTurn } from './live-turn.types';
import type { VadOptions, VadState } from './vad';
import { withLevel } from './voice-wave';

/** How much longer the app listens when the learner says that they aren't done. */
const KEEP_GOING_MS = 4000;

type ListenState = 'off' | 'opening' | 'waiting' | 'speaking' | 'ending';

export type ListenView = {
  state: ListenState;
  /** The newest meter values, oldest first. */
  levels: readonly number[];
  /** How much of the silence that ends the answer has passed, from 0 to 1. */
  endProgress: number;
  /** The learner has finished, and the take is on its way to the screen. */
  isHandingOver: boolean;
  /** What was being said was thrown away before the learner had finished: they can say it again. */
  isInterrupted: boolean;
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

/** From the request for the microphone until the screen has been told what came of it. */
type Round = {
  take: LearnerTake;
  /** Only while the microphone is open. */
  ears: Ears | null;
  live: LiveTurn | null;
};

export const OFF: ListenView = {
  state: 'off',
  levels: [],
  endProgress: 0,
  isHandingOver: false,
  isInterrupted: false,
};
const STATES = { waiting: 'waiting', speaking: 'speaking', trailing: 'ending' } as const;

/** Listens until the learner has spoken, then closes the microphone and hands the take over. One round at a time. */
export function createAutoListener(firstOptions: ListenOptions, onChange: (view: ListenView) => void) {
  let options = firstOptions;
  let view = OFF;
  /** Null as soon as nobody waits for its answer. */
  let round: Round | null = null;

  function show(change: Partial<ListenView>) {
    view = { ...view, ...change };
    onChange(view);
  }

  /** What the screen tells of a round that is thrown away now. Where nothing was said, nothing has to be said again. */
  const losesSpeech = () => view.isInterrupted || view.state === 'speaking' || view.state === 'ending';

  /** A recording that was taken away from this round is no fault: nothing was heard, and the screen may ask again. */
  function fail(error: unknown, isInterrupted: boolean) {
    if (error instanceof TakeInterrupted) show({ isInterrupted });
    else if (isCancelled(error)) options.onNoSpeech();
    else options.onError(asRecorderError(error));
  }

  function open() {
    if (round) return;
    const onLevel: OnLevel = (...buffer) => hear(mine, buffer);
    const onEnd = (error: unknown) => {
      const isInterrupted = losesSpeech();
      settle(mine, () => fail(error, isInterrupted));
    };
    const mine: Round = { take: beginTake(options.recorder, onLevel, onEnd), ears: null, live: null };
    round = mine;
    show({ state: 'opening' });
    const begin = () => listen(mine);
    mine.take.opened.then(begin, (error: unknown) => (isRefusal(error) ? refuse(error) : onEnd(error)));
  }

  /**
   * The system's question hides the screen, which ends the round that asks. Unheard, the answer would be asked for
   * again at once, and the system doesn't ask a third time.
   */
  function refuse(error: RecorderError) {
    drop();
    options.onError(error);
  }

  function listen(mine: Round) {
    if (round !== mine) return;
    mine.ears = openEars(
      () => options,
      (heard) => heed(mine, heard),
    );
    if (mine.ears.isNeural) mine.live = options.live?.() ?? null;
    show({ state: 'waiting' });
    tick();
  }

  function hear(mine: Round, buffer: Parameters<OnLevel>) {
    const { ears } = mine;
    if (ears === null) return;
    const [level, , pcm] = buffer;
    if (!view.isHandingOver) show({ levels: withLevel(view.levels, level) });
    mine.live?.push(pcm);
    ears.hear(...buffer);
    // Without the model, nothing tells in time when the speech begins.
    if (!ears.isNeural) dropLive(mine);
  }

  function heed(mine: Round, heard: VadState) {
    // The answer may end in the middle of a buffer, whose other frames no longer count.
    if (mine.ears === null || view.isHandingOver) return;
    if (heard.phase === 'end') {
      void handOver(mine, mine.ears, { atOnce: true });
    } else if (heard.phase === 'noSpeech') {
      mine.ears = null;
      show(OFF);
      void mine.take.drop().then(() =>
        settle(mine, () => {
          // The learner may have spoken all the same, into a microphone that is muted.
          if (mine.take.hasSound()) options.onNoSpeech();
          else options.onError(new MicrophoneSilent());
        }),
      );
    } else {
      if (heard.speech && mine.live && !mine.live.started) mine.live.begin(heard.speech.startMs);
      const state = STATES[heard.phase];
      if (state === view.state && heard.progress === view.endProgress) return;
      show({ state, endProgress: heard.progress, isInterrupted: view.isInterrupted && state === 'waiting' });
    }
  }

  async function handOver(mine: Round, ears: Ears, stopping?: { atOnce: boolean }) {
    const finishedAt = Date.now();
    show({ ...OFF, isHandingOver: true });
    let report: () => void;
    try {
      const taking = mine.take.finish(stopping);
      // Until then more of the speech may come in. After a pause there is none, and the upload needn't wait.
      if (!stopping?.atOnce) await taking;
      const { speech } = ears.state;
      if (speech && !options.strictQuality) mine.live?.end(speech);
      else dropLive(mine);
      const take = await taking;
      report = speech ? await judge(mine, take, speech, ears, finishedAt) : () => options.onNoSpeech();
    } catch (error) {
      report = () => fail(error, true);
    }
    settle(mine, report);
  }

  /** Cuts the take to its speech, and answers how the screen has to hear of it. */
  async function judge(mine: Round, take: Take, speech: SpeechSpan, ears: Ears, finishedAt: number) {
    if (round === mine) successTick();
    const { recorder } = options;
    const cut = recorder.trim ? await recorder.trim(take, speech) : { ...take, speech };
    // The model hears a soft voice that the levels alone would take for silence.
    const isClear = ears.isNeural && (!options.strictQuality || cut.verdict === 'tooQuiet');
    if (!isClear && cut.verdict !== 'ok') return () => options.onBadTake(cut);
    return () => {
      const live = mine.live ?? undefined;
      mine.live = null;
      options.onComplete(take.durationMs, cut, finishedAt, live);
    };
  }

  function dropLive(mine: Round) {
    mine.live?.cancel();
    mine.live = null;
  }

  /** Tells the screen what came of a round, unless it no longer wants to know. */
  function settle(mine: Round, report: () => void) {
    if (round !== mine) return;
    round = null;
    show(OFF);
    report();
    dropLive(mine);
  }

  /** Throws the round away, also an answer that is being handed over. */
  function drop() {
    const mine = round;
    round = null;
    show(OFF);
    if (mine === null) return;
    mine.ears = null;
    dropLive(mine);
    void mine.take.drop();
  }

  return {
    setOptions(next: ListenOptions) {
      options = next;
    },
    open,
    drop,
    /** Stops listening. An answer that has ended is still handed over. */
    close() {
      if (round === null || view.isHandingOver) return;
      const isInterrupted = losesSpeech();
      drop();
      show({ isInterrupted });
    },
    /** Stops listening for a sound that the learner wants to hear instead: they know what they have cut short. */
    giveWay() {
      if (round !== null && !view.isHandingOver) drop();
    },
    /** The learner isn't done: silence counts anew, and only after a while. */
    keepGoing() {
      if (round?.ears) heed(round, round.ears.hold(KEEP_GOING_MS));
    },
    /** Ends the answer now, as if the silence after it had passed. */
    sendNow() {
      if (round?.ears && !view.isHandingOver) void handOver(round, round.ears);
    },
  };
}
