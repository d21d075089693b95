import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';

/** Keeps the screen on until `release` is called. A device that refuses just dims as usual. */
export function keepAwake(tag: string): () => void {
  const isOn = activateKeepAwakeAsync(tag).catch(() => undefined);
  return () => {
    // In a browser only what is on already can be switched off.
    void isOn.then(() => deactivateKeepAwake(tag)).catch(() => undefined);
  };
}
