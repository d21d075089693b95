import { constantsOf, notTheModel } from './onnx';
import { BINS } from './spectrum';

/** How many numbers the model remembers from frame to frame. */
export const MEMORY = 128;

/** A matrix lies input by input: first what the first input adds to each output, then the second. */
type Matrix = Float32Array;

export type Convolution = {
  stride: number;
  /** For the step before, the step itself and the step after. */
  taps: Matrix[];
  bias: Float32Array;
};

export type Weights = {
  encoder: Convolution[];
  gates: { fromInput: Matrix; fromMemory: Matrix; bias: Float32Array };
  verdict: { fromMemory: Float32Array; bias: number };
};

const ENCODER = [
  { inputs: BINS, outputs: 128, stride: 1 },
  { inputs: 128, outputs: 64, stride: 2 },
  { inputs: 64, outputs: 64, stride: 2 },
  { inputs: 64, outputs: MEMORY, stride: 1 },
];
const TAPS = [0, 1, 2];
const GATES = 4 * MEMORY;

/** The file holds the model twice; this branch is the one for 16 kHz. */
const BRANCH = 'If_0_then_branch__Inline_0__';

/** The file has its matrices output by output, with the taps of a convolution side by side. */
function turned(values: Float32Array, outputs: number, tap = 0, taps = 1): Matrix {
  const inputs = values.length / outputs / taps;
  const matrix = new Float32Array(inputs * outputs);
  for (let input = 0; input < inputs; input += 1) {
    for (let output = 0; output < outputs; output += 1) {
      matrix[input * outputs + output] = values[(output * inputs + input) * taps + tap] ?? 0;
    }
  }
  return matrix;
}

/** Fails for any file but the model's. */
export function readWeights(file: Uint8Array): Weights {
  const constant = constantsOf(file);

  function take(name: string, ...dimensions: number[]) {
    const tensor = constant(BRANCH + name);
    if (String(tensor.dimensions) !== String(dimensions)) throw notTheModel();
    return tensor.values;
  }

  const memoryBias = take('decoder.rnn.bias_hh', GATES);
  return {
    encoder: ENCODER.map(({ inputs, outputs, stride }, layer) => {
      const kernel = take(`encoder.${layer}.reparam_conv.weight`, outputs, inputs, TAPS.length);
      return {
        stride,
        taps: TAPS.map((tap) => turned(kernel, outputs, tap, TAPS.length)),
        bias: take(`encoder.${layer}.reparam_conv.bias`, outputs),
      };
    }),
    gates: {
      fromInput: turned(take('decoder.rnn.weight_ih', GATES, MEMORY), GATES),
      fromMemory: turned(take('decoder.rnn.weight_hh', GATES, MEMORY), GATES),
      bias: take('decoder.rnn.bias_ih', GATES).map((bias, gate) => bias + (memoryBias[gate] ?? 0)),
    },
    verdict: {
      fromMemory: take('decoder.decoder.2.weight', 1, MEMORY, 1),
      bias: take('decoder.decoder.2.bias', 1)[0] ?? 0,
    },
  };
}
