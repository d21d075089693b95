import { levelOf } from './take-quality';
import { samplesOf } from './wav';

const LOW_HZ = 600;
const HIGH_HZ = 3400;
const BUTTERWORTH_Q = Math.SQRT1_2;

/** The feedback side of a second-order filter, and the gain of its other side. */
function section(kind: 'highPass' | 'lowPass', hz: number, sampleRate: number) {
  const turn = (2 * Math.PI * hz) / sampleRate;
  const alpha = Math.sin(turn) / (2 * BUTTERWORTH_Q);
  const cosine = Math.cos(turn);
  return {
    back1: (2 * cosine) / (1 + alpha),
    back2: (alpha - 1) / (1 + alpha),
    gain: (kind === 'highPass' ? 1 + cosine : 1 - cosine) / (2 * (1 + alpha)),
  };
}

/**
 * A meter of the band in which speech is told from hum and hiss. It keeps the state of its filters from buffer to
 * buffer, so each recording needs its own.
 */
export function speechBand(sampleRate: number): (pcm: Uint8Array) => number {
  const high = section('highPass', LOW_HZ, sampleRate);
  const low = section('lowPass', Math.min(HIGH_HZ, 0.45 * sampleRate), sampleRate);
  const { back1: h1, back2: h2 } = high;
  const { back1: l1, back2: l2 } = low;
  // The gains of the two high-passes and the low-pass, all applied at once to the result.
  const power = (high.gain * high.gain * low.gain) ** 2 / 2 ** 30;

  // The last two values inside each of the three filters.
  let a1 = 0;
  let a2 = 0;
  let b1 = 0;
  let b2 = 0;
  let c1 = 0;
  let c2 = 0;

  return (pcm) => {
    const samples = samplesOf(pcm);
    const count = samples.length;
    let sum = 0;
    for (let index = 0; index < count; index += 1) {
      const a = (samples[index] ?? 0) + h1 * a1 + h2 * a2;
      const b = a - a1 - a1 + a2 + h1 * b1 + h2 * b2;
      const c = b - b1 - b1 + b2 + l1 * c1 + l2 * c2;
      const out = c + c1 + c1 + c2;
      a2 = a1;
      a1 = a;
      b2 = b1;
      b1 = b;
      c2 = c1;
      c1 = c;
      sum += out * out;
    }
    return levelOf(count === 0 ? 0 : (sum / count) * power);
  };
}
