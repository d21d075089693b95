import { createListeners } from '@/core/listeners';
import { isUnderNotice, noticeGone } from '@/core/notice';

/**
 * Who may be heard now: the guide voice, a sound or the microphone. Everything here is plain state of the running
 * app; `sound-turns.ts` holds the recorder and the player to it, and the guide voice asks it before it speaks.
 */

type GuideGate = () => Promise<void> | null;

let openGate: GuideGate = () => null;
let waiting = 0;
let recording = false;
let playing = 0;
const playingListeners = createListeners();
const microphoneClosed = createListeners();

export function setGuideGate(next: GuideGate) {
  openGate = next;
}

/** Completes when the guide voice is done; null when nothing has to wait for it. */
const guideGate = () => openGate();

/** How many sounds and recordings wait for the guide voice. */
export const waitingAtGuideGate = () => waiting;

/**
 * Runs `task` once the guide voice is done and no notice covers the screens, at once when nothing is in the way.
 * Aborting `hurry` ends the wait early: the task still runs, and finds out from the same signal that nobody wants it
 * any more.
 */
export async function afterGuide<T>(task: () => T | Promise<T>, hurry?: AbortSignal): Promise<T> {
  // A screen explains itself once the notice has gone, and that comes first.
  const wasCovered = isUnderNotice();
  const obstacle = noticeGone() ?? guideGate();
  if (!obstacle) return task();
  const until = (done: Promise<void> | null) => (hurry ? Promise.race([done, aborted(hurry)]) : done);
  waiting += 1;
  try {
    await until(obstacle);
    if (wasCovered) await until(guideGate());
    while (isUnderNotice() && !hurry?.aborted) await until(noticeGone());
  } finally {
    waiting -= 1;
  }
  return task();
}

export const aborted = (signal: AbortSignal) =>
  new Promise<void>((resolve) => {
    if (signal.aborted) resolve();
    else signal.addEventListener('abort', () => resolve());
  });

export const isRecordingActive = () => recording;
export function setRecordingActive(active: boolean) {
  recording = active;
  if (!active) microphoneClosed.notify();
}

/** Hands-free listening makes way for a sound, which takes a moment. A take that goes on longer is meant to. */
const MAKE_WAY_MS = 1000;

/** Completes when the microphone has closed, or is meant to stay open. */
export const recordingOver = () =>
  new Promise<void>((resolve) => {
    const done = () => {
      clearTimeout(timer);
      unsubscribe();
      resolve();
    };
    const timer = setTimeout(done, MAKE_WAY_MS);
    const unsubscribe = microphoneClosed.subscribe(done);
  });

/** Sounds that were asked for and haven't ended, those that wait for the guide voice among them. */
export const audioPlayingCount = () => playing;
export const isAudioPlaying = () => playing > 0;
export const subscribeAudioPlaying = playingListeners.subscribe;

/** Counts one sound as playing until the returned function is called. */
export function holdAudioPlaying(): () => void {
  let held = true;
  countPlaying(1);
  return () => {
    if (!held) return;
    held = false;
    countPlaying(-1);
  };
}

function countPlaying(change: number) {
  playing += change;
  playingListeners.notify();
}
