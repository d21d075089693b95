import { isInBackground, onAppStateChange } from '@/platform/app-state';
import type { OnLevel, RecorderService, Take } from '@/sound/device.types';
import { MicrophoneSilent, type RecorderError, TakeInterrupted } from '@/sound/recorder/recorder-error';
import { isSilence } from '@/sound/recorder/take-quality';

const LOOK_MS = 100;
/** A microphone that stays dead for this long won't come back by itself. */
const DEAF_MS = 2000;

export type LearnerTake = ReturnType<typeof beginTake>;

/**
 * Records what the learner says until they have finished: by letting go, a tap, a pause or the time limit. Whatever
 * else ends it, such as a call or a microphone that was pulled out, throws it away: half a sentence isn't an answer.
 * `onBroken` is told then, or `finish` fails if it was too late for that.
 */
export function beginTake(recorder: RecorderService, onLevel: OnLevel, onBroken: (error: RecorderError) => void) {
  let isOver = false;
  let hasSound = false;
  let deadMs = 0;
  let stopWatching = () => {};

  function end() {
    isOver = true;
    stopWatching();
  }

  /** Completes when the microphone is closed. */
  async function drop() {
    // Once only: a moment later the microphone may be another screen's.
    if (isOver) return;
    end();
    await recorder.cancel().catch(() => {});
  }

  function breakOff(error: RecorderError) {
    void drop();
    onBroken(error);
  }

  function watch() {
    if (isOver) return;
    const endIfAway = () => {
      if (isInBackground()) breakOff(new TakeInterrupted());
    };
    const unsubscribe = onAppStateChange(endIfAway);
    // Counted, and not timed: while the app is busy, what the microphone brings has to wait as well.
    const clock = setInterval(() => {
      deadMs += LOOK_MS;
      if (deadMs >= DEAF_MS) breakOff(hasSound ? new TakeInterrupted() : new MicrophoneSilent());
    }, LOOK_MS);
    stopWatching = () => {
      clearInterval(clock);
      unsubscribe();
    };
    endIfAway();
  }

  const opened = recorder
    .start((...buffer) => {
      hasSound ||= !isSilence(buffer[1]);
      deadMs = 0;
      onLevel(...buffer);
    })
    .then(watch, (error: unknown) => {
      isOver = true;
      throw error;
    });

  return {
    /** Completes when the microphone is open. */
    opened,
    drop,
    /** Whether there was any sound, be it only that of the room. A muted microphone brings none. */
    hasSound: () => hasSound,
    /** The learner has finished. What they said until now is still brought to `onLevel` before this completes. */
    async finish(options?: { atOnce: boolean }): Promise<Take> {
      end();
      const take = await recorder.stop(options);
      if (take.isCutOff) throw new TakeInterrupted();
      return take;
    },
  };
}
