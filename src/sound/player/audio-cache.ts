import { audioFiles } from '@/platform/audio/files';
import { emptyFolder } from '../empty-folder';

const FOLDER = 'audio-fetch';
const EXTENSION = /\.(mp3|m4a|aac|wav|ogg|opus)(?:\?|$)/i;

let fetched = 0;

function joinBytes(chunks: readonly Uint8Array[]) {
  const bytes = new Uint8Array(chunks.reduce((sum, { length }) => sum + length, 0));
  let place = 0;
  for (const chunk of chunks) {
    bytes.set(chunk, place);
    place += chunk.length;
  }
  return bytes;
}

/**
 * Downloads a sound ahead of its playing; the answer is the address of a local file that belongs to the caller. It is
 * given up when nothing comes for `timeoutMs`. What is only slow goes on: begun anew, it would take longer still.
 */
export async function fetchAudioFile(url: string, { timeoutMs = 10_000 } = {}): Promise<string> {
  const request = new AbortController();
  const startTimer = () => setTimeout(() => request.abort(), timeoutMs);
  let timer = startTimer();
  try {
    const response = await fetch(url, { signal: request.signal });
    if (!response.ok) throw new Error(`audio_http_${response.status}`);
    const chunks: Uint8Array[] = [];
    const reader = response.body?.getReader();
    for (let next = await reader?.read(); next?.value; next = await reader?.read()) {
      clearTimeout(timer);
      timer = startTimer();
      chunks.push(next.value);
    }
    const bytes = joinBytes(chunks);
    if (bytes.length === 0) throw new Error('audio_empty');
    fetched += 1;
    const extension = EXTENSION.exec(url)?.[1]?.toLowerCase() ?? 'mp3';
    return audioFiles.write(`${FOLDER}/${Date.now()}-${fetched}.${extension}`, bytes);
  } finally {
    clearTimeout(timer);
  }
}

/** Deletes a downloaded sound. Any other address is left alone, also one that leads out of the folder. */
export function dropAudioFile(address: string) {
  try {
    if (audioFiles.list(FOLDER).includes(address)) audioFiles.remove(address);
  } catch {
    // What can't be deleted now goes with the sweep.
  }
}

/** Deletes every downloaded sound that is still there, at app start and when the learner signs out. */
export const sweepAudioCache = () => emptyFolder(FOLDER);
