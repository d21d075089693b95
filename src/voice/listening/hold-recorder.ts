import { getConfig } from '@/core/remote-config';
import { isInBackground, onAppStateChange } from '@/platform/app-state';
import { tick } from '@/platform/haptics';
import type { RecorderService, Take } from '@/services/device.types';
import type { RecorderError } from '@/services/errors';
import { asRecorderError, isCancelled, MicrophoneSilent } from '../recording/recorder-error';
import { SILENCE_DB } from '../recording/take-quality';
import { withLevel } from './voice-wave';

const TICK_MS = 100;

export type HoldOptions = {
  /** The longest recording; reaching it counts as the release. */
  maxMs: number;
  /** Without one, only the time of the hold is taken. */
  recorder?: RecorderService;
  onComplete: (durationMs: number, take: Take, releasedAt: number) => void;
  onTooShort?: () => void;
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
};

/** One press of the button, until its take has been handed over. */
type Press = {
  recorder: RecorderService | undefined;
  /** Whether the recorder has started. */
  ready: Promise<boolean>;
  recordingAt: number | null;
  isReleased: boolean;
  /** Nobody waits for the take any more. */
  isDropped: boolean;
};

export const IDLE: HoldView = { recording: false, preparing: false, elapsedMs: 0, levels: [] };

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
  let press: Press | null = null;
  let stopWatching = () => {};

  function show(next: HoldView) {
    view = next;
    onChange(view);
  }

  /** Ends the press; whatever is reported then finds the button ready for the next one. */
  function settle(mine: Press, report: () => void) {
    if (press === mine) press = null;
    if (!mine.isDropped) report();
  }

  function fail(error: unknown) {
    if (!isCancelled(error)) options.onError?.(asRecorderError(error));
  }

  /** False when the press is refused: the last one still needs the recorder, or the button is disabled. */
  function start(): boolean {
    if (options.disabled || press) return false;
    const { recorder } = options;
    const mine: Press = {
      recorder,
      ready: Promise.resolve(true),
      recordingAt: null,
      isReleased: false,
      isDropped: false,
    };
    press = mine;
    if (recorder) {
      show({ ...IDLE, preparing: true });
      mine.ready = prepare(mine, recorder);
    } else {
      beginRecording(mine);
    }
    return true;
  }

  async function prepare(mine: Press, recorder: RecorderService): Promise<boolean> {
    let capturedMs = 0;
    try {
      await recorder.start((level, _, pcm, sampleRate) => {
        if (press !== mine || mine.isReleased) return;
        // Shown with the next tick: each change redraws the screen.
        view = { ...view, levels: withLevel(view.levels, level) };
        // The capture runs on where timers stand still.
        if (mine.recordingAt !== null && sampleRate > 0) capturedMs += (1000 * pcm.length) / 2 / sampleRate;
        if (capturedMs >= options.maxMs) void finish();
      });
    } catch (error) {
      if (!mine.isReleased) show(IDLE);
      const wasLetGo = mine.isReleased && isCancelled(error);
      settle(mine, () => (wasLetGo ? options.onTooShort?.() : fail(error)));
      return false;
    }
    if (!mine.isReleased) {
      beginRecording(mine);
      tick();
    }
    return true;
  }

  function beginRecording(mine: Press) {
    const startedAt = Date.now();
    mine.recordingAt = startedAt;
    show({ ...view, recording: true, preparing: false, elapsedMs: 0 });
    const clock = setInterval(() => {
      const elapsedMs = Date.now() - startedAt;
      show({ ...view, elapsedMs });
      if (elapsedMs >= options.maxMs) void finish();
    }, TICK_MS);
    const endIfAway = () => {
      if (isInBackground()) void finish();
    };
    const unsubscribe = onAppStateChange(endIfAway);
    stopWatching = () => {
      clearInterval(clock);
      unsubscribe();
    };
    endIfAway();
  }

  function release(mine: Press) {
    mine.isReleased = true;
    stopWatching();
    stopWatching = () => {};
    show(IDLE);
  }

  /** The release. Completes when the screen has been told. */
  async function finish(): Promise<void> {
    const mine = press;
    if (mine === null || mine.isReleased) return;
    const releasedAt = Date.now();
    release(mine);

    let report: () => void;
    try {
      report = await end(mine, releasedAt);
    } catch (error) {
      report = () => fail(error);
    }
    // A start that failed has been reported already.
    if (await mine.ready) settle(mine, report);
  }

  /** Tells the recorder at once and only once: a moment later it may be recording for another screen. */
  async function end({ recorder, recordingAt }: Press, releasedAt: number): Promise<() => void> {
    const heldMs = recordingAt === null ? 0 : releasedAt - recordingAt;
    if (heldMs < getConfig().minHoldMs) {
      await recorder?.cancel();
      return () => options.onTooShort?.();
    }
    const durationMs = Math.min(heldMs, options.maxMs);
    const take = recorder ? await recorder.stop() : emptyTake(durationMs);
    // The missing words would count as left out.
    if (take.isCutOff) throw new MicrophoneSilent();
    if (take.verdict === 'tooShort') return () => options.onTooShort?.();
    return () => {
      if (take.verdict !== 'ok' && options.onBadTake) options.onBadTake(take);
      else options.onComplete(take.durationMs || durationMs, take, releasedAt);
    };
  }

  /** The screen closes: nobody waits for the take, and the microphone must not stay open. */
  function drop() {
    const mine = press;
    if (mine === null) return;
    mine.isDropped = true;
    if (mine.isReleased) return;
    release(mine);
    // At once: a tick later, the next screen's recording would die with it.
    void Promise.allSettled([mine.recorder?.cancel(), mine.ready]).then(() => settle(mine, () => {}));
  }

  return {
    setOptions(next: HoldOptions) {
      options = next;
    },
    start,
    finish,
    /** The item has changed: a take that is on its way belongs to the last one. A held button goes on for the new. */
    dropReleased() {
      if (press?.isReleased) press.isDropped = true;
    },
    /** Another screen covers this one: a take that runs is thrown away, one that has ended is still handed over. */
    dropHeld() {
      if (!press?.isReleased) drop();
    },
    drop,
  };
}
