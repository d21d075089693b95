import { readVadModel, vadModel, vadRunner } from '@/platform/audio/vad-runner';
import type { VadRunner } from '@/platform/audio/vad-runner.types';
import { createNetwork } from './network';
import { readWeights } from './weights';

export type SpeechModel = Pick<VadRunner, 'reset' | 'run'>;

/** A quarter of the 32 ms that a frame lasts: the screen needs the rest. */
const MAX_FRAME_MS = 8;
/** The first runs are slow in any engine, and any one may be held up by other work. */
const TRIES = 8;

function keepsUp(model: SpeechModel): boolean {
  // Silence would be too easy: zeros cost nothing.
  const hum = Float32Array.from({ length: 576 }, (_, n) => ((n % 107) / 107 - 0.5) / 4);
  for (let tries = 0; tries < TRIES; tries += 1) {
    const startedAt = performance.now();
    model.run(hum);
    if (performance.now() - startedAt <= MAX_FRAME_MS) return true;
  }
  return false;
}

/** The build's native module where it has one, else the app's own code. Null without the model's file; fails where it can't serve. */
export async function loadSpeechModel(): Promise<SpeechModel | null> {
  const location = await vadModel();
  const native = vadRunner();
  if (native !== null) {
    await native.load(location);
    return native;
  }
  const file = await readVadModel(location);
  if (file === null) return null;
  const model = createNetwork(readWeights(file));
  if (!keepsUp(model)) throw new Error('This device is too slow for the speech model.');
  return model;
}
