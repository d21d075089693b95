import { MicrophoneRefused } from './capture.types';
import type { MicrophonePermission } from './microphone.types';

/**
 * What became of the last request. Some browsers never tell otherwise, some ask anew each time, and none knows of a
 * system that keeps the microphone from it.
 */
let latest: MicrophonePermission = 'undetermined';

/** Opens the microphone, for which the browser may ask the learner. */
export async function openMicrophone(audio: MediaTrackConstraints | true): Promise<MediaStream> {
  try {
    const media = await navigator.mediaDevices.getUserMedia({ audio });
    latest = 'granted';
    return media;
  } catch (error) {
    const isRefused = error instanceof DOMException && error.name === 'NotAllowedError';
    // Otherwise nobody has refused: what is wrong, such as a missing microphone, is for the recorder to tell.
    latest = isRefused ? 'denied' : 'granted';
    throw isRefused ? new MicrophoneRefused(error.message) : error;
  }
}

async function askBrowser(): Promise<PermissionState> {
  try {
    return (await navigator.permissions.query({ name: 'microphone' })).state;
  } catch {
    return 'prompt';
  }
}

export async function microphonePermission(): Promise<MicrophonePermission> {
  const state = await askBrowser();
  if (state === 'granted' && latest === 'denied') return 'denied';
  if (state !== 'prompt') return state;
  return latest === 'granted' ? 'granted' : 'undetermined';
}

export async function requestMicrophone(): Promise<MicrophonePermission> {
  try {
    const media = await openMicrophone(true);
    for (const track of media.getTracks()) track.stop();
  } catch (error) {
    if (error instanceof MicrophoneRefused) return 'denied';
  }
  return 'granted';
}
