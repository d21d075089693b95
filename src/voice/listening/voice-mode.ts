import { KEYS, storage, useStored } from '@/core/storage';

/** Hands-free, or with the button; in the order in which the settings offer them. */
export const VOICE_MODES = ['auto', 'button'] as const;
type VoiceMode = (typeof VOICE_MODES)[number];

/** How much longer or shorter the app waits in silence before it sends an answer. */
export const VOICE_WAITS = { short: 0.75, normal: 1, long: 1.5 } as const;
export type VoiceWait = keyof typeof VOICE_WAITS;

const getMode = (): VoiceMode => (storage.getText(KEYS.voiceMode) === 'button' ? 'button' : 'auto');
const setMode = (mode: VoiceMode) => storage.set(KEYS.voiceMode, mode);

export function useVoiceMode(): [VoiceMode, (mode: VoiceMode) => void] {
  return [useStored(getMode), setMode];
}

function getWait(): VoiceWait {
  const stored = storage.getText(KEYS.voiceWait);
  return stored === 'short' || stored === 'long' ? stored : 'normal';
}
const setWait = (wait: VoiceWait) => storage.set(KEYS.voiceWait, wait);

export function useVoiceWait(): [VoiceWait, (wait: VoiceWait) => void] {
  return [useStored(getWait), setWait];
}
