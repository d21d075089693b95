import { openCapture } from '@/platform/audio/capture';
import { CAPTURE_RATE, type Capture } from '@/platform/audio/capture.types';
import { audioFiles } from '@/platform/audio/files';
import { holdAudioFocus } from '@/platform/audio/focus';
import { setAudioMode } from '@/platform/audio/mode';
import type { OnLevel, RecorderService, Take } from '@/services/device.types';
import { RecorderError } from '@/services/errors';
import { speechBand } from '../listening/vad-speech-band';
import { deviceMic } from './device-mic';
import { rememberTake } from './last-take';
import { micInputs } from './mic-inputs';
import { asRecorderError, MicrophoneSilent, RecordingGivenUp } from './recorder-error';
import { countSweeps, saveTakeFile } from './take-files';
import { assessTake, dbToUnit, rmsDbfs, spanSummary, summarize } from './take-quality';
import { HEADER_BYTES, trimWavBytes, wavFile } from './wav';

const BYTES_PER_MS = (CAPTURE_RATE * 2) / 1000;
const HEADSET_SETTLE_MS = 100;
/** The sound of the last moment arrives with the next buffer; no device takes longer than this to bring it. */
const LAST_BUFFER_MS = 150;
/** What a busy phone holds back comes at once. Any other sound after this was made after the take's end. */
const LATE_BUFFERS_MS = 1000;
/** A microphone that brings no sound for this long is dead, or was pulled out. */
const DEAD_AFTER_MS = 1000;

type Recording = {
  capture: Capture;
  startedAt: number;
  /** When the last buffer came. */
  heardAt: number;
  sweepsBefore: number;
  /** What belongs to the take. */
  parts: Uint8Array[];
  levels: number[];
  onNextBuffer: (() => void) | undefined;
};

const lengthOf = (parts: readonly Uint8Array[]) => parts.reduce((sum, part) => sum + part.length, 0);

/** Never the time alone: in the background timers stand still, and the microphone would stay open. */
const nextBuffer = (recording: Recording, limitMs: number) =>
  new Promise<void>((resolve) => {
    recording.onNextBuffer = resolve;
    setTimeout(resolve, limitMs);
  });

/**
 * Waits for the sound until `endedAt`. A busy phone brings its buffers late and all at once, so it may be several. It
 * never waits for all that the clock asks for: after a sleep that is hours of sound, and the microphone goes on.
 */
async function lastBuffers(recording: Recording, endedAt: number) {
  const { parts, heardAt } = recording;
  const wanted = lengthOf(parts) + (endedAt - heardAt - LAST_BUFFER_MS) * BYTES_PER_MS;
  let received: number;
  do {
    received = parts.length;
    await nextBuffer(recording, LAST_BUFFER_MS);
  } while (parts.length > received && lengthOf(parts) < wanted && Date.now() - endedAt < LATE_BUFFERS_MS);
}

const allowPlayback = () => setAudioMode('playback').catch(() => {});

async function isAllowed(assertWanted: () => void): Promise<boolean> {
  if ((await deviceMic.status()) === 'granted') return true;
  assertWanted();
  return (await deviceMic.request()) === 'granted';
}

/** The device has one microphone, so what is asked of this recorder happens one after the other. */
export function createDeviceRecorder(): Required<RecorderService> {
  let recording: Recording | null = null;
  let releaseFocus: (() => void) | undefined;
  let isWarm = false;
  let newestRequest = 0;
  let queue: Promise<unknown> = Promise.resolve();
  const levelsOf = new WeakMap<Take, readonly number[]>();

  function inTurn<T>(task: () => Promise<T>): Promise<T> {
    const result = queue.then(task);
    queue = result.catch(() => {});
    return result;
  }

  async function close() {
    const open = recording;
    recording = null;
    if (open === null) return;
    try {
      open.capture.stop();
    } catch {
      // The system may have taken the microphone away already.
    }
    await leaveRecordingMode();
  }

  function leaveRecordingMode() {
    releaseFocus?.();
    releaseFocus = undefined;
    return allowPlayback();
  }

  async function open(onLevel: OnLevel | undefined, assertWanted: () => void) {
    const parts: Uint8Array[] = [];
    const levels: number[] = [];
    const sweepsBefore = countSweeps();
    let meter: ((pcm: Uint8Array) => number) | undefined;

    await setAudioMode('recording');
    assertWanted();
    releaseFocus = holdAudioFocus();
    micInputs.apply();
    const capture = await openCapture((pcm, sampleRate) => {
      const level = rmsDbfs(pcm);
      levels.push(level);
      parts.push(pcm);
      meter ??= speechBand(sampleRate);
      onLevel?.(dbToUnit(level), meter(pcm), pcm, sampleRate);
      if (!recording) return;
      recording.heardAt = Date.now();
      recording.onNextBuffer?.();
    });
    const startedAt = Date.now();
    recording = { capture, startedAt, heardAt: startedAt, sweepsBefore, parts, levels, onNextBuffer: undefined };
    assertWanted();
    if (!capture.fromHeadset) return;
    await nextBuffer(recording, HEADSET_SETTLE_MS);
    assertWanted();
    parts.length = 0;
    levels.length = 0;
    recording.startedAt = Date.now();
    recording.heardAt = recording.startedAt;
  }

  async function finish(mine: Recording, atOnce: boolean): Promise<Take> {
    const { parts, levels, startedAt, sweepsBefore } = mine;
    const endedAt = Date.now();
    if (!atOnce) await lastBuffers(mine, endedAt);
    await close();

    const isCutOff = endedAt - mine.heardAt >= DEAD_AFTER_MS;
    const bytes = lengthOf(parts);
    if (bytes === 0 && isCutOff) throw new MicrophoneSilent();
    const durationMs = bytes > 0 ? Math.round(bytes / BYTES_PER_MS) : endedAt - startedAt;
    const summary = summarize(levels);
    const uri = bytes > 0 ? saveTakeFile(wavFile(parts, CAPTURE_RATE), sweepsBefore) : null;
    const take: Take = { uri, durationMs, summary, verdict: assessTake(durationMs, summary), isCutOff };
    levelsOf.set(take, levels);
    rememberTake(take);
    return take;
  }

  return {
    start(onLevel) {
      newestRequest += 1;
      const request = newestRequest;
      const assertWanted = () => {
        if (request !== newestRequest) throw new RecordingGivenUp();
      };
      return inTurn(async () => {
        await close();
        assertWanted();
        if (!(await isAllowed(assertWanted))) throw new RecorderError('permission');
        assertWanted();
        try {
          await open(onLevel, assertWanted);
        } catch (error) {
          await (recording ? close() : leaveRecordingMode());
          throw asRecorderError(error);
        }
      });
    },

    stop: ({ atOnce = false } = {}) =>
      inTurn(async () => {
        if (recording === null) throw new RecorderError('unavailable', 'not recording');
        try {
          return await finish(recording, atOnce);
        } catch (error) {
          throw asRecorderError(error);
        }
      }),

    cancel() {
      newestRequest += 1;
      return inTurn(close);
    },

    async trim(take, span) {
      const sweepsBefore = countSweeps();
      const levels = levelsOf.get(take);
      const summary = levels ? spanSummary(levels, take.durationMs, span) : take.summary;
      const judged: Take = { ...take, summary, verdict: assessTake(take.durationMs, summary) };
      try {
        const cut = take.uri && trimWavBytes(await audioFiles.read(take.uri), span.startMs, span.endMs);
        if (!cut) return { ...judged, speech: span };
        return {
          ...judged,
          uri: saveTakeFile(cut, sweepsBefore),
          durationMs: Math.round((cut.length - HEADER_BYTES) / BYTES_PER_MS),
        };
      } catch {
        return { ...judged, speech: span };
      }
    },

    warmUp: () =>
      inTurn(async () => {
        if (isWarm || recording) return;
        isWarm = true;
        try {
          if ((await deviceMic.status()) !== 'granted') {
            isWarm = false;
            return;
          }
          (await openCapture(() => {})).stop();
          // Opening the microphone may have taken the loudspeaker's mode away.
          await allowPlayback();
        } catch {
          // The first recording will be slower, or tell what is wrong.
        }
      }),
  };
}
