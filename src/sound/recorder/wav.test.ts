/*
 * Checks the WAV header that wavFile writes and the cut that trimWavBytes makes around the speech.
 * The samples carry their own time, so a comparison shows exactly which milliseconds were kept.
 * Damaged or unusual files are made by changing bytes of a good one; a null result means that
 * there is nothing to cut or no way to do it, and the recorder then keeps the whole take.
 */
import { trimWavBytes, wavFile } from './wav';

// A low rate keeps the files small: two bytes for each millisecond.
const RATE = 1000;
const MS = 2;

/** Samples whose first byte tells their place: the number of the millisecond, modulo 256. */
const sound = (ms: number) => Uint8Array.from({ length: ms * MS }, (_, index) => Math.floor(index / MS));
const take = (ms: number) => wavFile([sound(ms)], RATE);
const dataOf = (wav: Uint8Array | null) => wav?.slice(44);

function withDataSize(file: Uint8Array, size: number): Uint8Array {
  const copy = file.slice();
  // The size of the samples stands at byte 40, little-endian, right before the samples.
  new DataView(copy.buffer).setUint32(40, size, true);
  return copy;
}

/** The same file with another chunk, of an odd size, before the samples. */
function withExtraChunk(file: Uint8Array): Uint8Array {
  // The five bytes are followed by a zero that the size doesn't count, since RIFF chunks begin at
  // even places.
  const chunk = Uint8Array.from(
    [...'LIST'].map((letter) => letter.charCodeAt(0)).concat([5, 0, 0, 0], [1, 2, 3, 4, 5], 0),
  );
  return Uint8Array.from([...file.slice(0, 36), ...chunk, ...file.slice(36)]);
}

it('writes the header that players and the gateway read', () => {
  const file = Buffer.from(wavFile([new Uint8Array(32), new Uint8Array(32)], 16_000));
  expect(file.toString('latin1', 0, 4) + file.toString('latin1', 8, 16) + file.toString('latin1', 36, 40)).toBe(
    'RIFFWAVEfmt data',
  );
  // The first size leaves out the 8 bytes before its end: 108 - 8 = 100.
  expect([4, 16, 24, 28, 40].map((offset) => file.readUInt32LE(offset))).toEqual([100, 16, 16_000, 32_000, 64]);
  expect([20, 22, 32, 34].map((offset) => file.readUInt16LE(offset))).toEqual([1, 1, 2, 16]);
  expect(file).toHaveLength(108);
});

it('keeps the speech with a little of what surrounds it', () => {
  const cut = trimWavBytes(take(5000), 1000, 2000);
  // 700 ms stay before the speech and 600 ms after it.
  expect(dataOf(cut)).toEqual(sound(5000).slice(300 * MS, 2600 * MS));
});

it.each([
  ['a chunk between header and samples', withExtraChunk(take(5000))],
  ['no size written', withDataSize(take(5000), 0)],
  ['an unknown size', withDataSize(take(5000), 0xffffffff)],
  ['a size larger than the file', withDataSize(take(5000), 900_000)],
  ['the bytes inside a larger buffer', Uint8Array.from([0, ...take(5000)]).subarray(1)],
])('cuts a file with %s', (_, file) => {
  // The end at 9000 ms lies beyond the sound, so the cut runs from 4000 - 700 = 3300 ms to the
  // last sample.
  expect(dataOf(trimWavBytes(file, 4000, 9000))).toEqual(sound(5000).slice(3300 * MS));
});

it('cuts stereo sound between whole frames', () => {
  const cut = trimWavBytes(wavFile([new Uint8Array(44_100 * 4)], 44_100, 4), 800.01, 801);
  expect(cut && new DataView(cut.buffer).getUint16(22, true)).toBe(2);
  // The header's 44 bytes divide by 4 too, so a remainder could only come from a split frame.
  expect((cut?.length ?? 0) % 4).toBe(0);
});

it.each([
  ['the speech fills it', take(2000), 500, 1500],
  ['the speech lies behind its end', take(2000), 2700, 3000],
  ['the speech has no length', take(5000), 2000, 2000],
  ['it is shorter than a header', take(5000).slice(0, 43), 1000, 2000],
  ['it is no WAV file', take(5000).fill(0, 0, 4), 1000, 2000],
  ['it has no samples', take(5000).fill(0, 36, 40), 1000, 2000],
  ['its samples come before their format', take(5000).fill(0, 12, 16), 1000, 2000],
])('leaves a file alone when %s', (_, file, startMs, endMs) => {
  expect(trimWavBytes(file, startMs, endMs)).toBeNull();
});
