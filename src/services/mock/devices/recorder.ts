import { CAPTURE_RATE } from '@/platform/audio/capture.types';
import { audioFiles } from '@/platform/audio/files';
import type { RecorderService, TakeVerdict } from '@/sound/device.types';
import { assessTake, summarize, unitToDb } from '@/sound/recorder/take-quality';
import { wavFile } from '@/sound/recorder/wav';

const TICK_MS = 100;
const SHORTEST_TONE_MS = 800;
/** A quiet room, then somebody who speaks clearly. */
const WINDOWS_DB = [...Array<number>(4).fill(-62), ...Array<number>(16).fill(-24)];

type MockRecorderOptions = {
  windowsDb?: number[];
  verdict?: TakeVerdict;
  durationMs?: number;
  /** Whether each take gets a file, a tone, so that it can be uploaded. */
  writeFile?: boolean;
};

/** Hears half a second of silence, two seconds of speech, and silence again. */
export function createMockRecorder({
  windowsDb = WINDOWS_DB,
  verdict,
  durationMs: fixedMs,
  writeFile = false,
}: MockRecorderOptions = {}): RecorderService {
  let startedAt = Date.now();
  let timer: ReturnType<typeof setInterval> | undefined;

  return {
    async start(onLevel) {
      clearInterval(timer);
      startedAt = Date.now();
      if (!onLevel) return;
      let tick = 0;
      timer = setInterval(() => {
        tick += 1;
        const level = tick > 6 && tick <= 26 ? 0.45 + 0.4 * Math.abs(Math.sin(0.9 * tick)) : 0.05;
        // Levels alone: there is no sound behind them that a speech detector could read.
        onLevel(level, unitToDb(level), new Uint8Array(), 0);
      }, TICK_MS);
    },
    async stop() {
      clearInterval(timer);
      const durationMs = fixedMs ?? Date.now() - startedAt;
      const summary = summarize(windowsDb);
      return {
        uri: writeFile ? writeToneFile(durationMs) : null,
        durationMs,
        summary,
        verdict: verdict ?? assessTake(durationMs, summary),
      };
    },
    async cancel() {
      clearInterval(timer);
    },
  };
}

/** A WAV file that holds one tone. */
export function toneWav(lengthMs: number, frequency = 440): Uint8Array {
  const samples = new DataView(new ArrayBuffer(2 * Math.max(1, Math.round((CAPTURE_RATE * lengthMs) / 1000))));
  for (let offset = 0; offset < samples.byteLength; offset += 2) {
    const sample = 6000 * Math.sin((Math.PI * frequency * offset) / CAPTURE_RATE);
    samples.setInt16(offset, Math.round(sample), true);
  }
  return wavFile([new Uint8Array(samples.buffer)], CAPTURE_RATE);
}

let tones = 0;

function writeToneFile(lengthMs: number): string {
  tones += 1;
  const tone = toneWav(Math.max(lengthMs, SHORTEST_TONE_MS), 300 + ((17 * tones) % 200));
  return audioFiles.write(`mock-take-${Date.now()}-${tones}.wav`, tone);
}
