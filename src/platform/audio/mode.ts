/*
 * Switches the device's audio mode; recording and playback differ only in `allowsRecording`.
 */
import { setAudioModeAsync } from 'expo-audio';
import type { AudioMode } from './mode.types';

export function setAudioMode(mode: AudioMode): Promise<void> {
  return setAudioModeAsync({
    allowsRecording: mode === 'recording',
    playsInSilentMode: true,
    interruptionMode: 'doNotMix',
  });
}
