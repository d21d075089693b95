import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';

/** Keeps the screen on until `release` is called. A device that refuses just dims as usual. */
export function keepAwake(tag: string): () => void {
  void activateKeepAwakeAsync(tag).catch(() => undefined);
  return () => {
    void deactivateKeepAwake(tag).catch(() => undefined);
  };
}
