import { getConfig } from '@/core/remote-config';
import { tick } from '@/platform/haptics';
import type { RecorderService, Take } from '@/sound/device.types';
import {
  asRecorderError,
  isCancelled,
  isRefusal,
  RecorderError,
  TakeInterrupted,
} from '@/sound/recorder/recorder-error';
import { SILENCE_DB } from '@/sound/recorder/take-quality';
import { beginTake, type LearnerTake } from '../recording/learner-take';
import { withLevel } from './voice-wave';

const TICK_MS = 100;

export type HoldOptions = {
  /** The longest recording; reaching it counts as the release. */
  maxMs: number;
  /** Without one, only the time of the hold is taken. */
  recorder?: RecorderService;
  onComplete: (durationMs: number, take: Take, releasedAt: number) => void;
  onTooShort?: (error: RecorderError) => void;
  /** Without it, a take that is too quiet or too noisy is complete all the same. */
  onBadTake?: (take: Take) => void;
  onError?: (error: RecorderError) => void;
  disabled?: boolean;
};

export type HoldView = {
  recording: boolean;
  /** Pressed, but the recorder isn't ready yet. */
  preparing: boolean;
  elapsedMs: number;
  /** The newest meter values, oldest first. */
  levels: readonly number[];
  /** The learner has finished, and the take is on its way to the screen. */
  isHandingOver: boolean;
  /** The last take was thrown away before the learner had finished: they can say it again. */
  isInterrupted: boolean;
};

/** One press of the button, until its outcome has been reported. */
type Press = {
  /** Missing without a recorder. */
  take?: LearnerTake;
  recordingAt: number | null;
  isHeld: boolean;
  /** Nothing comes of it, so the next press needn't wait. */
  isGivenUp: boolean;
};

export const IDLE: HoldView = {
  recording: false,
  preparing: false,
  elapsedMs: 0,
  levels: [],
  isHandingOver: false,
  isInterrupted: false,
};

const emptyTake = (durationMs: number): Take => ({
  uri: null,
  durationMs,
  summary: { noiseDb: SILENCE_DB, speechDb: SILENCE_DB, snrDb: 0, windows: 0 },
  verdict: 'ok',
});

/** The cycle of a button that is held while the learner speaks. */
export function createHoldRecorder(firstOptions: HoldOptions, onChange: (view: HoldView) => void) {
  let options = firstOptions;
  let view = IDLE;
  /** Null as soon as nobody waits for its outcome. */
  let press: Press | null = null;
  let clock: ReturnType<typeof setInterval> | undefined;

  function show(next: HoldView) {
    view = next;
    onChange(view);
  }

  /** False when the press is refused: the last answer is on its way to the screen, or the button is disabled. */
  function start(): boolean {
    if (options.disabled || (press && !press.isGivenUp)) return false;
    const { recorder } = options;
    const mine: Press = { recordingAt: null, isHeld: true, isGivenUp: false };
    press = mine;
    show({ ...IDLE, preparing: recorder !== undefined });
    if (recorder) prepare(mine, recorder);
    else beginRecording(mine);
    return true;
  }

  function prepare(mine: Press, recorder: RecorderService) {
    const onLevel = (level: number) => {
      // Shown with the next tick: each change redraws the screen.
      if (mine.isHeld) view = { ...view, levels: withLevel(view.levels, level) };
    };
    const take = beginTake(recorder, onLevel, (error) => breakOff(mine, error));
    mine.take = take;
    const begin = () => {
      if (!mine.isHeld) return;
      beginRecording(mine);
      tick();
    };
    take.opened.then(begin, (error: unknown) => (isRefusal(error) ? refuse(error) : breakOff(mine, error)));
  }

  /** The learner may have pressed again before the system's question came up: it would be asked a second time at once. */
  function refuse(error: RecorderError) {
    if (press === null) return;
    drop();
    options.onError?.(error);
  }

  function beginRecording(mine: Press) {
    const startedAt = Date.now();
    mine.recordingAt = startedAt;
    show({ ...view, recording: true, preparing: false });
    clock = setInterval(() => {
      const elapsedMs = Date.now() - startedAt;
      show({ ...view, elapsedMs });
      if (elapsedMs >= options.maxMs) void finish();
    }, TICK_MS);
  }

  function release(mine: Press) {
    mine.isHeld = false;
    clearInterval(clock);
    show(IDLE);
  }

  /** Whatever is reported then finds the button ready for the next press. */
  function settle(mine: Press, report: () => void) {
    if (press !== mine) return;
    press = null;
    show(IDLE);
    report();
  }

  function fail(error: unknown) {
    if (error instanceof TakeInterrupted) show({ ...IDLE, isInterrupted: true });
    else if (!isCancelled(error)) options.onError?.(asRecorderError(error));
  }

  function breakOff(mine: Press, error: unknown) {
    if (!mine.isHeld) return;
    void mine.take?.drop();
    release(mine);
    settle(mine, () => fail(error));
  }

  async function end(mine: Press, outcome: () => Promise<() => void>) {
    release(mine);
    let report: () => void;
    try {
      report = await outcome();
    } catch (error) {
      report = () => fail(error);
    }
    settle(mine, report);
  }

  async function giveUp(mine: Press) {
    mine.isGivenUp = true;
    await mine.take?.drop();
    // The system's question about the microphone takes the touch away, and the learner may have refused.
    await mine.take?.opened.catch((error: unknown) => {
      if (!isCancelled(error)) throw error;
    });
  }

  async function handOver(mine: Press, heldMs: number, releasedAt: number, tooShort: () => void) {
    show({ ...IDLE, isHandingOver: true });
    const durationMs = Math.min(heldMs, options.maxMs);
    const take = mine.take ? await mine.take.finish() : emptyTake(durationMs);
    if (take.verdict === 'tooShort') return tooShort;
    return () => {
      if (take.verdict !== 'ok' && options.onBadTake) options.onBadTake(take);
      else options.onComplete(take.durationMs || durationMs, take, releasedAt);
    };
  }

  /** The learner has finished, with a tap or by letting go. Completes when the screen has been told. */
  async function finish(isTap = false): Promise<void> {
    const mine = press;
    if (!mine?.isHeld) return;
    const releasedAt = Date.now();
    const heldMs = mine.recordingAt === null ? 0 : releasedAt - mine.recordingAt;
    const tooShort = () => options.onTooShort?.(new RecorderError(isTap ? 'endedTooSoon' : 'tooShort'));
    await end(mine, async () => {
      if (heldMs >= getConfig().minHoldMs) return handOver(mine, heldMs, releasedAt, tooShort);
      await giveUp(mine);
      return tooShort;
    });
  }

  /** Something has come between the learner and the button. Half a take is thrown away, and they are told. */
  async function interrupt(): Promise<void> {
    const mine = press;
    if (!mine?.isHeld) return;
    await end(mine, async () => {
      await giveUp(mine);
      return () => mine.recordingAt !== null && fail(new TakeInterrupted());
    });
  }

  /** The screen closes: nobody waits for the take, and the microphone must not stay open. */
  function drop() {
    if (press === null) return;
    void press.take?.drop();
    release(press);
    press = null;
  }

  return {
    setOptions(next: HoldOptions) {
      options = next;
    },
    start,
    finish,
    interrupt,
    /** The learner wants to hear something instead, and knows that their take is gone. */
    giveWay() {
      if (press?.isHeld) drop();
    },
    /** The item has changed: a take that is on its way belongs to the last one. A held button goes on for the new. */
    leaveItem() {
      if (press?.isHeld) return;
      press = null;
      show(IDLE);
    },
    drop,
  };
}
