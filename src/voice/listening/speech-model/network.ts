// biome-ignore-all lint/style/noNonNullAssertion: every index is in range, and a check of each would slow the phone down.
import { BINS, createSpectrum, WINDOW } from './spectrum';
import { type Convolution, MEMORY, type Weights } from './weights';

/** A frame with its context is looked at through this many windows, which overlap by half. */
const STEPS = 4;

const sigmoid = (x: number) => 1 / (1 + Math.exp(-x));
const rows = (count: number, size: number) => Array.from({ length: count }, () => new Float32Array(size));

/** Many inputs are zero and cost nothing. Of the others: each one's value, and where its row of the matrix begins. */
const values = new Float64Array(BINS + 3);
const starts = new Int32Array(BINS + 3);

/** Adds the matrix times the inputs to the sums. Nearly all the time goes here: four rows at once halve it on a phone. */
function addProduct(sums: Float32Array, matrix: Float32Array, inputs: Float32Array) {
  const size = sums.length;
  let count = 0;
  for (let input = 0; input < inputs.length; input += 1) {
    if (inputs[input] === 0) continue;
    values[count] = inputs[input]!;
    starts[count] = input * size;
    count += 1;
  }
  values.fill(0, count, count + 3);
  starts.fill(0, count, count + 3);

  for (let row = 0; row < count; row += 4) {
    const a = values[row]!;
    const b = values[row + 1]!;
    const c = values[row + 2]!;
    const d = values[row + 3]!;
    const atA = starts[row]!;
    const atB = starts[row + 1]!;
    const atC = starts[row + 2]!;
    const atD = starts[row + 3]!;
    for (let n = 0; n < size; n += 1) {
      sums[n]! += a * matrix[atA + n]! + b * matrix[atB + n]! + c * matrix[atC + n]! + d * matrix[atD + n]!;
    }
  }
}

function convolve({ stride, taps, bias }: Convolution, below: Float32Array[], above: Float32Array[]) {
  above.forEach((sums, step) => {
    sums.set(bias);
    taps.forEach((matrix, tap) => {
      const inputs = below[step * stride + tap - 1];
      if (inputs) addProduct(sums, matrix, inputs);
    });
    for (let n = 0; n < sums.length; n += 1) if (sums[n]! < 0) sums[n] = 0;
  });
}

/**
 * The Silero speech model: four spectra of a frame, four convolutions that boil them down to one step, a long
 * short-term memory, and from that the probability of speech.
 */
export function createNetwork({ encoder, gates, verdict }: Weights) {
  const spectrum = createSpectrum();
  const spectra = rows(STEPS, BINS);
  let steps = STEPS;
  const layers = encoder.map((convolution) => {
    steps = Math.ceil(steps / convolution.stride);
    return { convolution, out: rows(steps, convolution.bias.length) };
  });
  const sums = new Float32Array(gates.bias.length);
  const recent = new Float32Array(MEMORY);
  const kept = new Float32Array(MEMORY);

  function encode(samples: Float32Array) {
    for (let step = 0; step < STEPS; step += 1) spectrum(samples, (step * WINDOW) / 2, spectra[step]!);
    let below = spectra;
    for (const { convolution, out } of layers) {
      convolve(convolution, below, out);
      below = out;
    }
    return below[0]!;
  }

  function remember(encoded: Float32Array) {
    sums.set(gates.bias);
    addProduct(sums, gates.fromInput, encoded);
    addProduct(sums, gates.fromMemory, recent);
    for (let n = 0; n < MEMORY; n += 1) {
      const admit = sigmoid(sums[n]!);
      const keep = sigmoid(sums[MEMORY + n]!);
      const news = Math.tanh(sums[2 * MEMORY + n]!);
      const show = sigmoid(sums[3 * MEMORY + n]!);
      kept[n] = keep * kept[n]! + admit * news;
      recent[n] = show * Math.tanh(kept[n]!);
    }
  }

  return {
    reset() {
      recent.fill(0);
      kept.fill(0);
    },
    run(samples: Float32Array) {
      remember(encode(samples));
      let sum = verdict.bias;
      for (let n = 0; n < MEMORY; n += 1) sum += Math.max(0, recent[n]!) * verdict.fromMemory[n]!;
      return sigmoid(sum);
    },
  };
}
