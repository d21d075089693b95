import { audioFiles } from '@/platform/audio/files';
import { emptyFolder } from '../empty-folder';

const FOLDER = 'audio-fetch';
const EXTENSION = /\.(mp3|m4a|aac|wav|ogg|opus)(?:\?|$)/i;

let fetched = 0;

/** On a phone `fetch` answers only when all has come. This request tells whether anything still does. */
const download = (url: string, timeoutMs: number) =>
  new Promise<Uint8Array>((resolve, reject) => {
    const request = new XMLHttpRequest();
    let timer: ReturnType<typeof setTimeout>;
    function waitOn() {
      clearTimeout(timer);
      timer = setTimeout(() => request.abort(), timeoutMs);
    }
    request.open('GET', url);
    request.responseType = 'arraybuffer';
    request.onprogress = waitOn;
    request.onload = () => {
      if (request.status >= 200 && request.status < 300) resolve(new Uint8Array(request.response));
      else reject(new Error(`audio_http_${request.status}`));
    };
    request.onloadend = () => {
      clearTimeout(timer);
      reject(new Error('audio_aborted'));
    };
    waitOn();
    request.send();
  });

/**
 * Downloads a sound ahead of its playing; the answer is the address of a local file that belongs to the caller. It is
 * given up when nothing comes for `timeoutMs`. What is only slow goes on: begun anew, it would take longer still.
 */
export async function fetchAudioFile(url: string, { timeoutMs = 10_000 } = {}): Promise<string> {
  const bytes = await download(url, timeoutMs);
  if (bytes.length === 0) throw new Error('audio_empty');
  fetched += 1;
  const extension = EXTENSION.exec(url)?.[1]?.toLowerCase() ?? 'mp3';
  return audioFiles.write(`${FOLDER}/${Date.now()}-${fetched}.${extension}`, bytes);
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
