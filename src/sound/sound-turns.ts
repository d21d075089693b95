import { isUnderNotice, noticeGone } from '@/core/notice';
import type { AudioService, OnLevel, PlayEnd, RecorderService } from './device.types';
import { aborted, afterGuide, isRecordingActive, recordingOver, setRecordingActive } from './guide-gate';
import { RecordingGivenUp } from './recorder/recorder-error';

/**
 * Who decides whether a sound is still wanted. Each knows only its own part, and one "no" is enough:
 *
 * | where             | when               | the sound is wanted                                                           |
 * | ----------------- | ------------------ | ----------------------------------------------------------------------------- |
 * | `playback.ts`     | from tap to end    | until another play begins, or its screen stops it or loses the focus          |
 * | `wrapAudio`, here | before it is heard | unless it was stopped or overtaken as it waited, or the microphone stays open |
 * | `device-audio.ts` | while it is heard  | until the next sound begins, the guide's too, or somebody stops it            |
 *
 * A recording that begins stops them all, also those that wait.
 */

/** The sound that was asked for last, until it has ended. */
let latestSound: Promise<PlayEnd> | null = null;

function remember(sound: Promise<PlayEnd>): Promise<PlayEnd> {
  const forget = () => {
    if (latestSound === sound) latestSound = null;
  };
  latestSound = sound;
  sound.then(forget, forget);
  return sound;
}

/**
 * The player that every screen gets: its sounds wait until the guide voice is done. A play that was stopped or
 * overtaken while it waited stays silent, and so does one that would sound into an open microphone.
 */
export function wrapAudio(audio: AudioService): AudioService {
  let asked = 0;
  let newestStarted = 0;
  let stopping = new AbortController();

  function inTurn(play: () => Promise<PlayEnd>): Promise<PlayEnd> {
    asked += 1;
    const turn = asked;
    const { signal } = stopping;
    const start = (): PlayEnd | Promise<PlayEnd> => {
      // A tap cuts the guide and starts its own sound at once; what had waited before must not silence it.
      if (signal.aborted || turn < newestStarted || isRecordingActive()) return 'stopped';
      newestStarted = turn;
      return play();
    };
    const afterMicrophone = () =>
      isRecordingActive() ? Promise.race([recordingOver(), aborted(signal)]).then(start) : start();
    return remember(afterGuide(afterMicrophone, signal));
  }

  return {
    ...audio,
    playSample: (text, options) => inTurn(() => audio.playSample(text, options)),
    playRecording: (take) => inTurn(() => audio.playRecording(take)),
    stop() {
      stopping.abort();
      stopping = new AbortController();
      audio.stop();
    },
  };
}

/**
 * The recorder that every screen gets: it waits for the guide voice, silences every sound and tells the app that the
 * microphone is open. `audio` is the wrapped player, whose waiting sounds have to go too.
 */
export function wrapRecorder(recorder: RecorderService, audio: AudioService): RecorderService {
  let queue: Promise<unknown> = Promise.resolve();
  /** Gives up the latest start: whatever is asked of the recorder next takes its place. */
  let latest = new AbortController();

  /** There is one microphone, so what is asked of it happens one after the other. */
  function inTurn<T>(task: () => Promise<T>): Promise<T> {
    const result = queue.then(task);
    queue = result.catch(() => {});
    return result;
  }

  /**
   * A recording that had to wait for the guide wasn't started by a tap: it lets the screen's first sound, or the one
   * for which a tap has cut the guide short, be heard as well.
   */
  function openAfterGuide(onLevel: OnLevel | undefined, unwanted: AbortSignal): Promise<void> {
    let hasWaited = false;
    const obstacle = () => latestSound ?? noticeGone();
    const open = async () => {
      while (hasWaited && obstacle() && !unwanted.aborted) await Promise.race([obstacle(), aborted(unwanted)]);
      await openMicrophone(onLevel, unwanted);
    };
    const opening = afterGuide(open, unwanted);
    hasWaited = true;
    return opening;
  }

  async function openMicrophone(onLevel: OnLevel | undefined, unwanted: AbortSignal) {
    if (unwanted.aborted) throw new RecordingGivenUp();
    audio.stopGuide();
    audio.stop();
    setRecordingActive(true);
    try {
      await recorder.start(onLevel, unwanted);
    } catch (error) {
      setRecordingActive(false);
      throw error;
    }
    // What has taken its place closes the microphone.
    if (unwanted.aborted) throw new RecordingGivenUp();
  }

  function close<T>(end: () => Promise<T>): Promise<T> {
    latest.abort();
    return inTurn(() => end().finally(() => setRecordingActive(false)));
  }

  return {
    ...recorder,
    // It opens the microphone too, if only for a moment.
    warmUp: () => inTurn(async () => (isUnderNotice() ? undefined : recorder.warmUp?.())),
    start(onLevel) {
      latest.abort();
      latest = new AbortController();
      const { signal } = latest;
      return inTurn(() => openAfterGuide(onLevel, signal));
    },
    stop: (options) => close(() => recorder.stop(options)),
    cancel: () => close(recorder.cancel),
  };
}
