import { audioFiles } from '@/platform/audio/files';
import { emptyFolder } from '../empty-folder';

const FOLDER = 'audio-fetch';
const EXTENSION = /\.(mp3|m4a|aac|wav|ogg|opus)(?:\?|$)/i;

let fetched = 0;

/** Downloads a sound ahead of its playing; the answer is the address of a local file that belongs to the caller. */
export async function fetchAudioFile(url: string, { timeoutMs = 10_000 } = {}): Promise<string> {
  const request = new AbortController();
  const timer = setTimeout(() => request.abort(), timeoutMs);
  try {
    const response = await fetch(url, { signal: request.signal });
    if (!response.ok) throw new Error(`audio_http_${response.status}`);
    const bytes = new Uint8Array(await response.arrayBuffer());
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
