import { samplesOf } from '@/sound/recorder/wav';
import { loadSpeechModel, type SpeechModel } from './speech-model/load';

export const SILERO_RATE = 16_000;
export const SILERO_FRAME_MS = 32;
const FRAME = 512;
const CONTEXT = 64;

/** Told of every frame, in order. */
export type OnProbability = (probability: number, frame: number) => void;

export type SileroStream = {
  /** Takes 16-bit samples at SILERO_RATE and runs every frame that they complete. */
  push: (pcm: Uint8Array) => void;
  stats: () => { frames: number; meanMs: number; maxMs: number };
};

let loading: Promise<void> | undefined;
let loaded: SpeechModel | null = null;

async function load() {
  try {
    loaded = await loadSpeechModel();
  } catch (error) {
    console.warn('[silero]', error instanceof Error ? error.message : String(error));
  }
}

/** Loads the model, once in the app's life. Never fails. */
export function preloadSilero(): Promise<void> {
  loading ??= load();
  return loading;
}

/**
 * Gives each frame of a recording its probability of holding speech. Null where the model isn't available, or not yet:
 * the microphone is open and can't wait for a download, so the level alone has to tell.
 */
export function createSileroStream(onProbability: OnProbability): SileroStream | null {
  void preloadSilero();
  const runner = loaded;
  if (runner === null) return null;
  runner.reset();

  const input = new Float32Array(CONTEXT + FRAME);
  /** How much of the next frame has arrived. */
  let filled = 0;
  let frames = 0;
  let totalMs = 0;
  let maxMs = 0;

  function runFrame(model: SpeechModel) {
    const startedAt = performance.now();
    const probability = model.run(input);
    const tookMs = performance.now() - startedAt;
    totalMs += tookMs;
    maxMs = Math.max(maxMs, tookMs);
    input.copyWithin(0, FRAME);
    filled = 0;
    frames += 1;
    onProbability(probability, frames - 1);
  }

  return {
    push(pcm) {
      const samples = samplesOf(pcm);
      for (let index = 0; index < samples.length; index += 1) {
        input[CONTEXT + filled] = (samples[index] ?? 0) / 32_768;
        filled += 1;
        if (filled === FRAME) runFrame(runner);
      }
    },
    stats: () => ({ frames, meanMs: frames === 0 ? 0 : totalMs / frames, maxMs }),
  };
}
