export const HEADER_BYTES = 44;
const TRIM_LEAD_MS = 700;
const TRIM_TAIL_MS = 600;

/** The 16-bit samples in these bytes, which may begin anywhere in a larger buffer. An odd last byte is left out. */
export function samplesOf(pcm: Uint8Array): Int16Array {
  const aligned = pcm.byteOffset % 2 === 0 ? pcm : pcm.slice();
  return new Int16Array(aligned.buffer, aligned.byteOffset, aligned.length >> 1);
}

function writeName(view: DataView, offset: number, name: string) {
  for (let index = 0; index < name.length; index += 1) view.setUint8(offset + index, name.charCodeAt(index));
}

function readName(view: DataView, offset: number): string {
  return String.fromCharCode(...[0, 1, 2, 3].map((index) => view.getUint8(offset + index)));
}

/** A WAV file of 16-bit samples. `frameBytes` is the size of one sample of every channel. */
export function wavFile(parts: readonly Uint8Array[], sampleRate: number, frameBytes = 2): Uint8Array<ArrayBuffer> {
  const dataBytes = parts.reduce((sum, part) => sum + part.length, 0);
  const file = new Uint8Array(HEADER_BYTES + dataBytes);
  const view = new DataView(file.buffer);
  writeName(view, 0, 'RIFF');
  view.setUint32(4, 36 + dataBytes, true);
  writeName(view, 8, 'WAVEfmt ');
  view.setUint32(16, 16, true);
  view.setUint16(20, 1, true);
  view.setUint16(22, frameBytes / 2, true);
  view.setUint32(24, sampleRate, true);
  view.setUint32(28, sampleRate * frameBytes, true);
  view.setUint16(32, frameBytes, true);
  view.setUint16(34, 16, true);
  writeName(view, 36, 'data');
  view.setUint32(40, dataBytes, true);
  let offset = HEADER_BYTES;
  for (const part of parts) {
    file.set(part, offset);
    offset += part.length;
  }
  return file;
}

type Sound = { sampleRate: number; frameBytes: number; data: Uint8Array };

function readWav(file: Uint8Array): Sound | null {
  if (file.length < HEADER_BYTES) return null;
  const view = new DataView(file.buffer, file.byteOffset, file.length);
  if (readName(view, 0) !== 'RIFF' || readName(view, 8) !== 'WAVE') return null;

  let sampleRate = 0;
  let frameBytes = 0;
  let offset = 12;
  while (offset + 8 <= file.length) {
    const name = readName(view, offset);
    const size = view.getUint32(offset + 4, true);
    const body = offset + 8;
    if (name === 'data') {
      if (sampleRate === 0 || frameBytes === 0) return null;
      // A recorder that was cut off never came to write the size.
      const isOpenEnded = size === 0 || size === 0xffffffff;
      return { sampleRate, frameBytes, data: file.subarray(body, isOpenEnded ? file.length : body + size) };
    }
    if (name === 'fmt ' && body + 14 <= file.length) {
      sampleRate = view.getUint32(body + 4, true);
      frameBytes = view.getUint16(body + 12, true);
    }
    offset = body + size + (size % 2);
  }
  return null;
}

/**
 * The part of a WAV file from a little before to a little after the given span, as a file of its own.
 * Null when the file can't be cut, or there is nothing to cut away.
 */
export function trimWavBytes(file: Uint8Array, startMs: number, endMs: number): Uint8Array<ArrayBuffer> | null {
  const sound = endMs > startMs ? readWav(file) : null;
  if (sound === null) return null;
  const { sampleRate, frameBytes, data } = sound;
  const toBytes = (ms: number) => Math.floor((ms * sampleRate) / 1000) * frameBytes;
  const from = toBytes(Math.max(0, startMs - TRIM_LEAD_MS));
  const to = Math.min(toBytes(endMs + TRIM_TAIL_MS), data.length);
  if (to <= from || (from === 0 && to === data.length)) return null;
  return wavFile([data.subarray(from, to)], sampleRate, frameBytes);
}
