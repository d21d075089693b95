/**
 * Reads the constants of an ONNX file with a small protocol buffer reader. Each message is split
 * into its numbered fields, whose bytes are views into the file. The graph is walked once, and its
 * raw tensors are kept by name; their floats are decoded only when somebody asks for them. Bytes
 * that don't parse and names that aren't found fail with the same error.
 */
type Tensor = { dimensions: number[]; values: Float32Array };

// Field numbers of the ONNX format, which is a protocol buffer.
const MODEL = { graph: 7 };
const GRAPH = { node: 1 };
const NODE = { output: 2, attribute: 5 };
const ATTRIBUTE = { tensor: 5, graph: 6 };
const TENSOR = { dimension: 1, data: 9 };

// How a field's value is written.
const VARINT = 0;
const FIXED_64 = 1;
const WITH_LENGTH = 2;
const FIXED_32 = 5;

type Field = { number: number; value: number | Uint8Array };

export const notTheModel = () => new Error('This file is not the speech model.');

function fieldsOf(message: Uint8Array): Field[] {
  let at = 0;

  function varint() {
    let value = 0;
    for (let scale = 1; ; scale *= 128) {
      const byte = message[at++];
      if (byte === undefined) throw notTheModel();
      // Multiplies, since a bit shift would wrap at 32 bits. The bytes 172 and 2 give 44 + 2 * 128
      // = 300.
      value += (byte & 127) * scale;
      if (byte < 128) return value;
    }
  }

  function bytes(length: number) {
    at += length;
    // Without this check `subarray` would quietly answer fewer bytes than were promised.
    if (at > message.length) throw notTheModel();
    return message.subarray(at - length, at);
  }

  function read(type: number) {
    if (type === VARINT) return varint();
    if (type === WITH_LENGTH) return bytes(varint());
    if (type === FIXED_64) return bytes(8);
    if (type === FIXED_32) return bytes(4);
    throw notTheModel();
  }

  const fields: Field[] = [];
  while (at < message.length) {
    const tag = varint();
    // The low three bits tell how the value is written, the rest is the field's number: 42 is
    // field 5 with a length.
    fields.push({ number: tag >> 3, value: read(tag & 7) });
  }
  return fields;
}

const partsOf = (message: Uint8Array, field: number) =>
  fieldsOf(message).flatMap(({ number, value }) => (number === field && typeof value !== 'number' ? [value] : []));

const numbersOf = (message: Uint8Array, field: number) =>
  fieldsOf(message).flatMap(({ number, value }) => (number === field && typeof value === 'number' ? [value] : []));

/** Finds the constants of an ONNX file, in all branches of its graph. Answers the function that reads one by its name. */
export function constantsOf(file: Uint8Array): (name: string) => Tensor {
  const found = new Map<string, Uint8Array>();

  function search(graph: Uint8Array) {
    for (const node of partsOf(graph, GRAPH.node)) {
      for (const attribute of partsOf(node, NODE.attribute)) {
        for (const tensor of partsOf(attribute, ATTRIBUTE.tensor)) {
          // A constant goes by the first output of its node; a later one of the same name replaces
          // it.
          found.set(String.fromCharCode(...(partsOf(node, NODE.output)[0] ?? [])), tensor);
        }
        partsOf(attribute, ATTRIBUTE.graph).forEach(search);
      }
    }
  }
  partsOf(file, MODEL.graph).forEach(search);

  return (name) => {
    const tensor = found.get(name);
    const data = tensor && partsOf(tensor, TENSOR.data)[0];
    if (!tensor || !data) throw notTheModel();
    // A copy, since floats must begin at a multiple of four bytes.
    return { dimensions: numbersOf(tensor, TENSOR.dimension), values: new Float32Array(new Uint8Array(data).buffer) };
  };
}
