/*
 * Feeds sine tones through the resampler, buffer by buffer, and measures what comes out at 16 kHz.
 */
import { createResampler, resamplePcm } from './pcm-resampler';

/**
 * `from` is the place of the first sample in the whole tone, so that successive buffers join
 * without a jump.
 */
const tone = (hz: number, rate: number, from: number, length: number) =>
  Float32Array.from({ length }, (_, index) => 0.5 * Math.sin((2 * Math.PI * hz * (from + index)) / rate));
/**
 * The root mean square: a sine with a peak of 0.5 gives 0.5 / √2, about 0.354.
 */
const loudness = (samples: Float32Array) =>
  Math.sqrt(samples.reduce((sum, sample) => sum + sample * sample, 0) / samples.length);

/** What is left of a tone of one second that comes in buffers. */
function convert(hz: number, rate: number, bufferLength = rate / 10): Float32Array {
  const resample = createResampler(rate, 16_000);
  const parts: number[] = [];
  for (let from = 0; from < rate; from += bufferLength) parts.push(...resample(tone(hz, rate, from, bufferLength)));
  return Float32Array.from(parts);
}

it.each([48_000, 44_100, 22_050, 8000])('keeps the length and the voice of a sound of %i Hz', (rate) => {
  const second = convert(1000, rate);
  // The end of the last buffer stays in the resampler, waiting for more: at 48,000 Hz, 15,987
  // samples come out.
  expect(Math.abs(second.length - 16_000)).toBeLessThan(200);
  // The first outputs are skipped because the filter still weighs the zeros it starts with.
  expect(loudness(second.slice(500))).toBeCloseTo(0.5 / Math.SQRT2, 2);
});

it('lets nothing above the new range fold back into the voice', () => {
  // 16,000 Hz holds tones up to 8000 Hz; unfiltered, this one would come back as 5000 Hz.
  expect(loudness(convert(11_000, 48_000).slice(500))).toBeLessThan(0.001);
});

it('gives the same, however the sound is cut into buffers', () => {
  expect(convert(1000, 48_000, 100).slice(0, 15_000)).toEqual(convert(1000, 48_000, 4800).slice(0, 15_000));
});

it('converts 16-bit bytes that begin at an odd place', () => {
  const samples = Int16Array.from(tone(1000, 48_000, 0, 4800), (sample) => sample * 32_768);
  // An `Int16Array` can't be laid over a buffer from an odd offset, so this passes only if the
  // bytes are copied first.
  const shifted = new Uint8Array(9601);
  shifted.set(new Uint8Array(samples.buffer), 1);
  expect(resamplePcm(48_000, 16_000)(shifted.subarray(1))).toEqual(
    resamplePcm(48_000, 16_000)(new Uint8Array(samples.buffer)),
  );
});
