import type { MicrophonePermission } from './microphone.types';

/** Some browsers don't tell before they are asked for the microphone itself. */
export async function microphonePermission(): Promise<MicrophonePermission> {
  try {
    const { state } = await navigator.permissions.query({ name: 'microphone' });
    return state === 'prompt' ? 'undetermined' : state;
  } catch {
    return 'undetermined';
  }
}

export async function requestMicrophone(): Promise<MicrophonePermission> {
  try {
    const media = await navigator.mediaDevices.getUserMedia({ audio: true });
    for (const track of media.getTracks()) track.stop();
  } catch (error) {
    if (error instanceof DOMException && error.name === 'NotAllowedError') return 'denied';
    // Nobody refused. What is wrong, such as a missing microphone, shows when the recorder opens it.
  }
  return 'granted';
}
