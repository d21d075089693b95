import { vadModel, vadRunner } from '@/platform/audio/vad-runner';
import type { VadRunner } from '@/platform/audio/vad-runner.types';
import { samplesOf } from '../recording/wav';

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

let loading: Promise<VadRunner | null> | undefined;

async function load(): Promise<VadRunner | null> {
  const runner = vadRunner();
  if (runner === null) return null;
  try {
    await runner.load(await vadModel());
    return runner;
  } catch (error) {
    console.warn('[silero]', error instanceof Error ? error.message : String(error));
    return null;
  }
}

function loadOnce() {
  loading ??= load();
  return loading;
}

export function preloadSilero() {
  void loadOnce();
}

/**
 * Gives each frame of a recording its probability of holding speech. Null where the model isn't available: then the
 * level alone has to tell.
 */
export async function createSileroStream(onProbability: OnProbability): Promise<SileroStream | null> {
  const runner = await loadOnce();
  if (runner === null) return null;
  runner.reset();

  const input = new Float32Array(CONTEXT + FRAME);
  /** How much of the next frame has arrived. */
  let filled = 0;
  let frames = 0;
  let totalMs = 0;
  let maxMs = 0;

  function runFrame(model: VadRunner) {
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
