import { openCapture } from '@/platform/audio/capture';
import { CAPTURE_RATE, type Capture, MicrophoneRefused } from '@/platform/audio/capture.types';
import { holdAudioFocus } from '@/platform/audio/focus';
import { setAudioMode } from '@/platform/audio/mode';
import { keepAwake } from '@/platform/display/keep-awake';
import type { OnLevel, RecorderService, Take } from '../device.types';
import { deviceMic } from './device-mic';
import { rememberTake } from './last-take';
import { micInputs } from './mic-inputs';
import { asRecorderError, MicrophoneSilent, RecorderError, RecordingGivenUp } from './recorder-error';
import { speechBand } from './speech-band';
import { countSweeps, readTakeFile, saveTakeFile } from './take-files';
import { assessTake, dbToUnit, rmsDbfs, spanSummary, summarize } from './take-quality';
import { HEADER_BYTES, trimWavBytes, wavFile } from './wav';

const BYTES_PER_MS = (CAPTURE_RATE * 2) / 1000;
/** A sound reaches the app so much later at least. */
const DELAY_MS = 50;
const PATIENCE_MS = 1000;
const LOOK_MS = 50;

type Recording = {
  capture: Capture;
  sweepsBefore: number;
  /** What belongs to the take. */
  parts: Uint8Array[];
  levels: number[];
  /** When the sound began, as the quickest buffer tells: a busy app gets the others late, and all at once. */
  beganAt: number;
  onBuffer: (() => void) | undefined;
};

const lengthOf = (parts: readonly Uint8Array[]) => parts.reduce((sum, part) => sum + part.length, 0);

/** Waits until the sound of this moment has come. False when the microphone brings no more. */
function hearUntil(recording: Recording, moment: number) {
  return new Promise<boolean>((resolve) => {
    let looks = 0;
    const settle = (hasCome: boolean) => {
      clearInterval(clock);
      recording.onBuffer = undefined;
      resolve(hasCome);
    };
    // Counted, and not timed: while the app is busy, the buffers have to wait as well.
    const clock = setInterval(() => {
      looks += 1;
      if (looks * LOOK_MS >= PATIENCE_MS) settle(false);
    }, LOOK_MS);
    // Never the clock alone: in the background timers stand still, and the microphone would stay open.
    recording.onBuffer = () => {
      if (recording.beganAt + lengthOf(recording.parts) / BYTES_PER_MS >= moment) settle(true);
    };
    recording.onBuffer();
  });
}

const allowPlayback = () => setAudioMode('playback').catch(() => {});

/** Records with the device's one microphone. What is asked of it has to come one after the other. */
export function createDeviceRecorder(): Required<RecorderService> {
  let recording: Recording | null = null;
  /** While the microphone is open, other apps keep silent and the screen stays on. Calling these ends it. */
  let held: (() => void)[] = [];
  let isWarm = false;
  const levelsOf = new WeakMap<Take, readonly number[]>();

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
    for (const release of held) release();
    held = [];
    return allowPlayback();
  }

  async function open(onLevel: OnLevel | undefined, assertWanted: () => void) {
    const parts: Uint8Array[] = [];
    const levels: number[] = [];
    const sweepsBefore = countSweeps();
    let meter: ((pcm: Uint8Array) => number) | undefined;

    await setAudioMode('recording');
    assertWanted();
    // Nobody touches the phone while they speak.
    held = [holdAudioFocus(), keepAwake('microphone')];
    micInputs.apply();
    const capture = await openCapture((pcm, sampleRate) => {
      const level = rmsDbfs(pcm);
      levels.push(level);
      parts.push(pcm);
      meter ??= speechBand(sampleRate);
      onLevel?.(dbToUnit(level), meter(pcm), pcm, sampleRate);
      if (!recording) return;
      recording.beganAt = Math.min(recording.beganAt, performance.now() - lengthOf(parts) / BYTES_PER_MS);
      recording.onBuffer?.();
    });
    const openedAt = performance.now();
    recording = { capture, sweepsBefore, parts, levels, beganAt: openedAt, onBuffer: undefined };
    assertWanted();
    if (!capture.fromHeadset) return;
    // The noise of its being switched on fills the first buffer.
    await hearUntil(recording, openedAt + 1);
    assertWanted();
    parts.length = 0;
    levels.length = 0;
    recording.beganAt = performance.now();
  }

  async function finish(mine: Recording, atOnce: boolean): Promise<Take> {
    const { parts, levels, sweepsBefore } = mine;
    const isCutOff = !atOnce && !(await hearUntil(mine, performance.now() + DELAY_MS));
    await close();

    const bytes = lengthOf(parts);
    if (bytes === 0) throw new MicrophoneSilent();
    const durationMs = Math.round(bytes / BYTES_PER_MS);
    const summary = summarize(levels);
    const uri = saveTakeFile(wavFile(parts, CAPTURE_RATE), sweepsBefore);
    const take: Take = { uri, durationMs, summary, verdict: assessTake(durationMs, summary), isCutOff };
    levelsOf.set(take, levels);
    rememberTake(take);
    return take;
  }

  return {
    async start(onLevel, unwanted) {
      const assertWanted = () => {
        if (unwanted?.aborted) throw new RecordingGivenUp();
      };
      await close();
      if ((await deviceMic.status()) !== 'granted') {
        assertWanted();
        if ((await deviceMic.request()) !== 'granted') throw new RecorderError('permission');
      }
      assertWanted();
      try {
        await open(onLevel, assertWanted);
      } catch (error) {
        await (recording ? close() : leaveRecordingMode());
        throw asRecorderError(error, error instanceof MicrophoneRefused ? 'permission' : 'unavailable');
      }
    },

    async stop({ atOnce = false } = {}) {
      if (recording === null) throw new RecorderError('unavailable', 'not recording');
      try {
        return await finish(recording, atOnce);
      } catch (error) {
        throw asRecorderError(error);
      }
    },

    cancel: close,

    async trim(take, span) {
      const sweepsBefore = countSweeps();
      const levels = levelsOf.get(take);
      const summary = levels ? spanSummary(levels, take.durationMs, span) : take.summary;
      const judged: Take = { ...take, summary, verdict: assessTake(take.durationMs, summary) };
      try {
        const cut = take.uri && trimWavBytes(await readTakeFile(take.uri), span.startMs, span.endMs);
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

    async warmUp() {
      if (isWarm || recording) return;
      try {
        if ((await deviceMic.status()) !== 'granted') return;
        isWarm = true;
        (await openCapture(() => {})).stop();
        // Opening the microphone may have taken the loudspeaker's mode away.
        await allowPlayback();
      } catch {
        // The first recording will be slower, or tell what is wrong.
      }
    },
  };
}
