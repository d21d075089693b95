/*
 * Records takes from the microphone, saves them as WAV files and judges their quality. Starting,
 * stopping, cancelling and warming up wait in one queue, so the shared `recording` is changed by
 * one task at a time. A start checks between its steps whether a newer start or a cancel has
 * replaced it. Buffers from the capture collect in `parts` and `levels`; `stop` turns them into a
 * take, and `trim` can later cut that take to a span.
 */
import { openCapture } from '@/platform/audio-capture';
import type { Capture } from '@/platform/audio-capture.types';
import { audioFiles } from '@/platform/audio-files';
import { setAudioMode } from '@/platform/audio-mode';
import type { OnLevel, RecorderService, Take } from '@/services/device.types';
import { RecorderError } from '@/services/errors';
import { deviceMic } from './device-mic';
import { rememberTake } from './last-take';
import { micInputs } from './mic-inputs';
import { saveTakeFile } from './take-files';
import { assessTake, dbToUnit, rmsDbfs, spanSummary, summarize } from './take-quality';
import { speechBand } from './vad-speech-band';
import { trimWavBytes, wavFile } from './wav';

const SAMPLE_RATE = 16_000;
/**
 * 16 samples a millisecond at 2 bytes each, so 48,000 bytes are 1500 ms.
 */
const BYTES_PER_MS = 32;
const HEADER_BYTES = 44;
const HEADSET_SETTLE_MS = 100;
/** The sound of the last moment arrives with the next buffer; no device takes longer than this to bring it. */
const LAST_BUFFER_MS = 150;

type Recording = {
  capture: Capture;
  startedAt: number;
  /** What belongs to the take. */
  parts: Uint8Array[];
  levels: number[];
  onNextBuffer: (() => void) | undefined;
};

const wait = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));
const messageOf = (error: unknown) => (error instanceof Error ? error.message : String(error));

async function isAllowed(): Promise<boolean> {
  return (await deviceMic.status()) === 'granted' || (await deviceMic.request()) === 'granted';
}

/** The device has one microphone, so what is asked of this recorder happens one after the other. */
export function createDeviceRecorder(): Required<RecorderService> {
  let recording: Recording | null = null;
  let isWarm = false;
  let newestRequest = 0;
  let queue: Promise<unknown> = Promise.resolve();
  const levelsOf = new WeakMap<Take, readonly number[]>();

  function inTurn<T>(task: () => Promise<T>): Promise<T> {
    // The caller gets the task's failure, but the queue goes on from a promise that can't reject;
    // otherwise one failed recording would block all later ones.
    const result = queue.then(task);
    queue = result.catch(() => {});
    return result;
  }

  async function close() {
    const open = recording;
    // Emptied before the stop, so a second close finds nothing to do, even if stopping fails.
    recording = null;
    if (open === null) return;
    try {
      open.capture.stop();
    } catch {
      // The system may have taken the microphone away already.
    }
    await setAudioMode('playback').catch(() => {});
  }

  async function open(onLevel: OnLevel | undefined, assertWanted: () => void) {
    const parts: Uint8Array[] = [];
    const levels: number[] = [];
    let meter: ((pcm: Uint8Array) => number) | undefined;

    await setAudioMode('recording');
    assertWanted();
    micInputs.apply();
    const capture = await openCapture((pcm, sampleRate) => {
      const level = rmsDbfs(pcm);
      levels.push(level);
      parts.push(pcm);
      // Built with the first buffer, which is what brings the sample rate.
      meter ??= speechBand(sampleRate);
      onLevel?.(dbToUnit(level), meter(pcm), pcm, sampleRate);
      recording?.onNextBuffer?.();
    });
    // Stored before the check: if a cancel came while the microphone opened, the check throws and
    // `start` can still find this capture to close it.
    recording = { capture, startedAt: Date.now(), parts, levels, onNextBuffer: undefined };
    assertWanted();
    if (!capture.fromHeadset) return;
    await wait(HEADSET_SETTLE_MS);
    assertWanted();
    // Drops what a headset sent while it settled. The arrays are emptied in place, since the
    // callback and `recording` hold these same ones.
    parts.length = 0;
    levels.length = 0;
    recording.startedAt = Date.now();
  }

  async function finish({ parts, levels, startedAt }: Recording): Promise<Take> {
    // Read before the wait below, so up to 150 ms of waiting don't count. It serves as the
    // duration just when no sound arrived.
    const clockMs = Date.now() - startedAt;
    const arrived = new Promise<void>((resolve) => {
      if (recording) recording.onNextBuffer = resolve;
    });
    await Promise.race([arrived, wait(LAST_BUFFER_MS)]);
    await close();

    const bytes = parts.reduce((sum, part) => sum + part.length, 0);
    const durationMs = bytes > 0 ? Math.round(bytes / BYTES_PER_MS) : clockMs;
    const summary = summarize(levels);
    const uri = bytes > 0 ? saveTakeFile(wavFile(parts, SAMPLE_RATE)) : null;
    const take: Take = { uri, durationMs, summary, verdict: assessTake(durationMs, summary) };
    levelsOf.set(take, levels);
    rememberTake(take);
    return take;
  }

  return {
    start(onLevel) {
      // Counted outside the queue, here and in `cancel`, so a start that is already under way
      // notices it at its next check.
      newestRequest += 1;
      const request = newestRequest;
      const assertWanted = () => {
        if (request !== newestRequest) throw new RecorderError('unavailable', 'cancelled');
      };
      return inTurn(async () => {
        await close();
        assertWanted();
        if (!(await isAllowed())) throw new RecorderError('permission');
        assertWanted();
        try {
          await open(onLevel, assertWanted);
        } catch (error) {
          await close();
          throw error instanceof RecorderError ? error : new RecorderError('unavailable', messageOf(error));
        }
      });
    },

    stop: () =>
      inTurn(async () => {
        if (recording === null) throw new RecorderError('unavailable', 'not recording');
        try {
          return await finish(recording);
        } catch (error) {
          throw new RecorderError('unavailable', messageOf(error));
        }
      }),

    cancel() {
      newestRequest += 1;
      return inTurn(close);
    },

    async trim(take, span) {
      // A take that `finish` didn't make, such as one already trimmed, has no levels here; its own
      // summary then stands.
      const levels = levelsOf.get(take);
      const summary = levels ? spanSummary(levels, take.durationMs, span) : take.summary;
      const judged: Take = { ...take, summary, verdict: assessTake(take.durationMs, summary) };
      try {
        const cut = take.uri && trimWavBytes(await audioFiles.read(take.uri), span.startMs, span.endMs);
        // Without a file or a possible cut, the whole sound stays and the span is handed on as
        // `speech`.
        if (!cut) return { ...judged, speech: span };
        return {
          ...judged,
          uri: saveTakeFile(cut),
          durationMs: Math.round((cut.length - HEADER_BYTES) / BYTES_PER_MS),
        };
      } catch {
        return { ...judged, speech: span };
      }
    },

    warmUp: () =>
      inTurn(async () => {
        if (isWarm || recording) return;
        // Reset when permission is missing, so a later call tries again; after an error it stays
        // set. The permission is looked up here but not asked for.
        isWarm = true;
        try {
          if ((await deviceMic.status()) !== 'granted') {
            isWarm = false;
            return;
          }
          (await openCapture(() => {})).stop();
          // Opening the microphone may have taken the loudspeaker's mode away.
          await setAudioMode('playback');
        } catch {
          // The first recording will be slower, or tell what is wrong.
        }
      }),
  };
}
