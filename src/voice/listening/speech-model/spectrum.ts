// biome-ignore-all lint/style/noNonNullAssertion: every index is in range, and a check of each would slow the phone down.

export const WINDOW = 256;
export const BINS = WINDOW / 2 + 1;

function withBitsReversed(index: number) {
  let reversed = 0;
  for (let bit = 1; bit < WINDOW; bit *= 2) reversed = reversed * 2 + (index & bit ? 1 : 0);
  return reversed;
}

/** Answers the function that writes how strong each frequency is in one window of samples: a fast Fourier transform. */
export function createSpectrum() {
  const cos = Float64Array.from({ length: WINDOW }, (_, n) => Math.cos((2 * Math.PI * n) / WINDOW));
  const sin = Float64Array.from({ length: WINDOW }, (_, n) => -Math.sin((2 * Math.PI * n) / WINDOW));
  const fade = cos.map((value) => 0.5 - 0.5 * value);
  const places = Uint8Array.from({ length: WINDOW }, (_, n) => withBitsReversed(n));
  const real = new Float64Array(WINDOW);
  const imaginary = new Float64Array(WINDOW);

  function fill(samples: Float32Array, from: number) {
    const last = samples.length - 1;
    for (let n = 0; n < WINDOW; n += 1) {
      // Past their end the samples are mirrored.
      const at = from + n <= last ? from + n : 2 * last - from - n;
      real[places[n]!] = samples[at]! * fade[n]!;
    }
    imaginary.fill(0);
  }

  function transform(re: Float64Array, im: Float64Array) {
    for (let half = 1; half < WINDOW; half *= 2) {
      for (let k = 0; k < half; k += 1) {
        const c = cos[(k * WINDOW) / (2 * half)]!;
        const s = sin[(k * WINDOW) / (2 * half)]!;
        for (let a = k; a < WINDOW; a += 2 * half) {
          const b = a + half;
          const turnedRe = re[b]! * c - im[b]! * s;
          const turnedIm = re[b]! * s + im[b]! * c;
          re[b] = re[a]! - turnedRe;
          im[b] = im[a]! - turnedIm;
          re[a]! += turnedRe;
          im[a]! += turnedIm;
        }
      }
    }
  }

  return (samples: Float32Array, from: number, strengths: Float32Array) => {
    fill(samples, from);
    transform(real, imaginary);
    for (let bin = 0; bin < BINS; bin += 1) {
      strengths[bin] = Math.sqrt(real[bin]! * real[bin]! + imaginary[bin]! * imaginary[bin]!);
    }
  };
}
