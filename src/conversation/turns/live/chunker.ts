import { clamp } from '@/core/numbers';

/** How much audio is kept while nobody speaks yet. */
const WINDOW_MS = 3000;

/** Samples have two bytes, and none may be split. */
const even = (bytes: number) => Math.max(0, bytes - (bytes % 2));

type ChunkerOptions = { rate: number; chunkMs: number; onChunk: (bytes: Uint8Array) => void };

/** Cuts a stream of 16-bit samples into chunks of one size, from a start that is only known in hindsight. */
export function createChunker({ rate, chunkMs, onChunk }: ChunkerOptions) {
  const bytesPerMs = (rate * 2) / 1000;
  const toBytes = (ms: number) => even(Math.round(ms * bytesPerMs));
  const chunkSize = Math.max(2, toBytes(chunkMs));
  /** What is not yet in a chunk, oldest first. */
  let pieces: Uint8Array[] = [];
  let heldBytes = 0;
  let pushedBytes = 0;
  let startMs: number | null = null;

  function take(size: number): Uint8Array {
    const bytes = new Uint8Array(size);
    for (let filled = 0, piece = pieces.shift(); piece; piece = pieces.shift()) {
      const part = piece.subarray(0, size - filled);
      bytes.set(part, filled);
      filled += part.length;
      if (filled < size) continue;
      if (part.length < piece.length) pieces.unshift(piece.subarray(part.length));
      break;
    }
    heldBytes -= size;
    return bytes;
  }

  function cut() {
    while (heldBytes >= chunkSize) onChunk(take(chunkSize));
  }

  function forgetOldest() {
    for (let [oldest] = pieces; oldest && heldBytes - oldest.length >= toBytes(WINDOW_MS); [oldest] = pieces) {
      pieces.shift();
      heldBytes -= oldest.length;
    }
  }

  return {
    /** Where in the stream the first chunk begins; null until `start`. */
    startMs: () => startMs,
    push(pcm: Uint8Array) {
      // A copy: the recorder may use its buffer again.
      const piece = new Uint8Array(pcm.subarray(0, even(pcm.length)));
      pieces.push(piece);
      heldBytes += piece.length;
      pushedBytes += piece.length;
      if (startMs === null) forgetOldest();
      else cut();
    },
    /** Starts at this moment of the stream, or as near to it as what is held allows. */
    start(wantedMs: number) {
      const oldest = pushedBytes - heldBytes;
      const offset = clamp(toBytes(wantedMs), oldest, pushedBytes);
      take(offset - oldest);
      startMs = offset / bytesPerMs;
      cut();
    },
    /** The rest becomes a last, shorter chunk. */
    flush() {
      if (heldBytes > 0) onChunk(take(heldBytes));
    },
    drop() {
      pieces = [];
      heldBytes = 0;
    },
  };
}
