import { fromBase64, toBase64 } from '@/core/base64';
import { audioFiles } from '@/platform/audio/files';
import { emptyFolder } from '../empty-folder';
import { forgetTakes } from './last-take';
import { RecordingGivenUp } from './recorder-error';

const FOLDER = 'takes';
/** Where the platform's recorder leaves an empty file when it is asked for its inputs. */
const PROBE_FOLDER = 'Audio';
/** Begins an address that holds the sound itself. */
const IN_MEMORY = 'data:audio/wav;base64,';

let newest = 0;
let sweeps = 0;

export const countSweeps = () => sweeps;

/**
 * Stores a take under a name of its own, also when two come in the same millisecond. Refuses when there were fewer
 * sweeps as the work on it began: the learner has signed out since.
 */
export function saveTakeFile(wav: Uint8Array, sweepsBefore: number): string {
  if (sweeps !== sweepsBefore) throw new RecordingGivenUp();
  newest = Math.max(Date.now(), newest + 1);
  try {
    return audioFiles.write(`${FOLDER}/take-${newest}.wav`, wav);
  } catch {
    // The device is full. What was said can be sent all the same.
    return IN_MEMORY + toBase64(wav);
  }
}

export const readTakeFile = async (address: string): Promise<Uint8Array> =>
  address.startsWith(IN_MEMORY) ? fromBase64(address.slice(IN_MEMORY.length)) : audioFiles.read(address);

/**
 * Deletes every recording, whole and cut. Until then they all stay, since any of them may still be uploading: call it
 * at app start, and when the learner signs out, whose voice must not stay on the phone.
 */
export function sweepTakeFiles() {
  sweeps += 1;
  forgetTakes();
  emptyFolder(FOLDER);
  emptyFolder(PROBE_FOLDER);
}
