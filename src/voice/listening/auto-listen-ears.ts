import { appConfig } from '@/core/app-config';
import type { OnLevel } from '@/sound/device.types';
import {
  createSileroStream,
  type OnProbability,
  SILERO_FRAME_MS,
  SILERO_RATE,
  type SileroStream,
} from './neural-stream';
import {
  createNeuralVad,
  createVad,
  type EnergyDetector,
  type NeuralDetector,
  type VadOptions,
  type VadState,
} from './vad';

type Detector = { neural: NeuralDetector; stream: SileroStream } | { energy: EnergyDetector };

/** What tells speech from silence in one recording. Its clock starts when it is made. */
export type Ears = {
  /** Whether a model listens. Otherwise the level has to tell. */
  readonly isNeural: boolean;
  readonly state: VadState;
  hear: OnLevel;
  /** Lets silence count anew, and only after this time. */
  hold: (extraMs: number) => VadState;
};

/** `onHeard` may be told several times of one buffer, also after the speech has ended in the middle of it. */
export function openEars(options: () => VadOptions, onHeard: (state: VadState) => void): Ears {
  const stream = openStream((probability, frame) => {
    if ('neural' in detector) onHeard(detector.neural.push(probability, frame * SILERO_FRAME_MS, SILERO_FRAME_MS));
  });
  let detector: Detector = stream ? { neural: createNeuralVad(options()), stream } : { energy: createVad(options()) };
  const openedAt = Date.now();
  const current = () => ('neural' in detector ? detector.neural : detector.energy);
  /** When the last buffer ended. A busy app gets its buffers late and all at once, which is no silence. */
  let soundMs = 0;

  return {
    get isNeural() {
      return 'neural' in detector;
    },
    get state() {
      return current().state;
    },
    hear(_, speechBandDb, pcm, sampleRate) {
      const lengthMs = pcm.length > 0 ? (pcm.length / 2 / sampleRate) * 1000 : Number.POSITIVE_INFINITY;
      soundMs = Math.min(soundMs + lengthMs, Date.now() - openedAt);
      if ('stream' in detector) {
        if (sampleRate === SILERO_RATE && runsThrough(detector.stream, pcm)) return;
        detector = { energy: createVad(options()) };
      }
      onHeard(detector.energy.push(speechBandDb, soundMs));
    },
    hold: (extraMs) => current().hold('neural' in detector ? Date.now() - openedAt : soundMs, extraMs),
  };
}

function openStream(onProbability: OnProbability) {
  // Sample audio holds no voice for the model to find.
  if (appConfig.mockAudio) return null;
  try {
    return createSileroStream(onProbability);
  } catch {
    return null;
  }
}

/** False when the model breaks down. */
function runsThrough(stream: SileroStream, pcm: Uint8Array): boolean {
  try {
    stream.push(pcm);
    return true;
  } catch {
    return false;
  }
}
