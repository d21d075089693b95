import { isUnderNotice, noticeGone } from '@/core/notice';
import type { AudioService, OnLevel, PlayEnd, RecorderService } from '@/services/device.types';
import { aborted, afterGuide, isRecordingActive, recordingOver, setRecordingActive } from './guide/guide-gate';
import { RecordingGivenUp } from './recording/recorder-error';

/** Hands-free listening makes way for a sound, which takes a moment. A take that goes on longer is meant to. */
const MAKE_WAY_MS = 1000;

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
      isRecordingActive() ? Promise.race([recordingOver(MAKE_WAY_MS), aborted(signal)]).then(start) : start();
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
  /** The start whose microphone isn't open yet. */
  let opening: { unwanted: AbortController; done: Promise<void> } | undefined;
  let newest = 0;

  /** An older recording may end after a newer one has begun. */
  function lowerFlag(recording: number) {
    if (recording === newest) setRecordingActive(false);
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
    newest += 1;
    const recording = newest;
    setRecordingActive(true);
    try {
      await recorder.start(onLevel);
      if (!unwanted.aborted) return;
      await recorder.cancel();
      throw new RecordingGivenUp();
    } catch (error) {
      lowerFlag(recording);
      throw error;
    }
  }

  /** Completes when the microphone of the pending start, if there is one, is closed again. */
  function giveUpOpening() {
    opening?.unwanted.abort();
    return opening?.done.catch(() => {});
  }

  async function close<T>(end: () => Promise<T>): Promise<T> {
    const recording = newest;
    try {
      return await end();
    } finally {
      lowerFlag(recording);
    }
  }

  return {
    ...recorder,
    async warmUp() {
      // It opens the microphone too, if only for a moment.
      if (!isUnderNotice()) await recorder.warmUp?.();
    },
    async start(onLevel) {
      const previous = giveUpOpening();
      const unwanted = new AbortController();
      const open = () => openAfterGuide(onLevel, unwanted.signal);
      const mine = { unwanted, done: previous === undefined ? open() : previous.then(open) };
      opening = mine;
      try {
        await mine.done;
      } finally {
        if (opening === mine) opening = undefined;
      }
    },
    async stop(options) {
      const pending = giveUpOpening();
      if (pending === undefined) return close(() => recorder.stop(options));
      await close(() => recorder.cancel());
      await pending;
      throw new RecordingGivenUp();
    },
    async cancel() {
      const pending = giveUpOpening();
      await close(() => recorder.cancel());
      await pending;
    },
  };
}
