const ZERO_CROSSINGS = 12;
/** How much of the target's band is kept: the rest is room for the filter to fall off. */
const PASS_BAND = 0.92;

const divisor = (a: number, b: number): number => (b === 0 ? a : divisor(b, a % b));

/**
 * Turns a stream of samples into one of another rate, with a filter that keeps what the new rate can't hold from
 * folding back into the speech. Each resampler serves one stream: it keeps the end of a buffer for the next one.
 */
export function createResampler(fromRate: number, toRate: number): (samples: Float32Array) => Float32Array {
  const common = divisor(fromRate, toRate);
  const stepIn = fromRate / common;
  const stepOut = toRate / common;
  const cutoff = PASS_BAND * Math.min(1, toRate / fromRate);
  const reach = Math.ceil(ZERO_CROSSINGS / cutoff);
  const taps = 2 * reach;
  const filters: Float32Array[] = [];

  /** The weights of the samples around an output that lies `phase` steps of the common grid after one of them. */
  function filterOf(phase: number): Float32Array {
    const known = filters[phase];
    if (known) return known;
    const filter = Float32Array.from({ length: taps }, (_, index) => {
      const distance = index - reach + 1 - phase / stepOut;
      const angle = Math.PI * cutoff * distance;
      const wave = angle === 0 ? 1 : Math.sin(angle) / angle;
      return cutoff * wave * Math.cos((Math.PI * distance) / taps) ** 2;
    });
    filters[phase] = filter;
    return filter;
  }

  let pending = new Float32Array(reach - 1);
  let phase = 0;

  return (samples) => {
    const input = new Float32Array(pending.length + samples.length);
    input.set(pending);
    input.set(samples, pending.length);

    const output: number[] = [];
    let first = 0;
    while (first + taps <= input.length) {
      const filter = filterOf(phase);
      let sum = 0;
      for (let index = 0; index < taps; index += 1) sum += (filter[index] ?? 0) * (input[first + index] ?? 0);
      output.push(sum);
      phase += stepIn;
      first += Math.floor(phase / stepOut);
      phase %= stepOut;
    }
    pending = input.slice(first);
    return Float32Array.from(output);
  };
}

/** Samples between -1 and 1 as 16-bit little-endian bytes. */
export function toPcm(samples: Float32Array): Uint8Array {
  const pcm = Int16Array.from(samples, (sample) => Math.max(-32_768, Math.min(32_767, Math.round(sample * 32_768))));
  return new Uint8Array(pcm.buffer);
}

/** The same for a stream of 16-bit samples. */
export function resamplePcm(fromRate: number, toRate: number): (pcm: Uint8Array) => Uint8Array {
  const resample = createResampler(fromRate, toRate);
  return (pcm) => {
    const samples = new Int16Array(pcm.slice().buffer, 0, pcm.length >> 1);
    return toPcm(resample(Float32Array.from(samples, (sample) => sample / 32_768)));
  };
}
