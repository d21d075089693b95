import { setTargetTuning } from './remote-config';
import { KEYS, storage } from './storage';
import { resetTargetPack } from './target';

const UNSENT_PREFIXES = ['exam.draft.', 'blocks.draft.', 'unsent.'];

/**
 * What exists nowhere but on this device, such as an essay written without a connection. When a sign-in runs out, it
 * waits for the same account. A feature joins by giving its key the prefix "unsent.".
 */
export const isUnsent = (key: string) => UNSENT_PREFIXES.some((prefix) => key.startsWith(prefix));

function belongsToDevice(key: string): boolean {
  if (key === KEYS.guideVoice) return storage.getBoolean(key) !== undefined;
  return (key === KEYS.locale || key === KEYS.remoteConfig) && Boolean(storage.getText(key));
}

/** Back to the voice and the thresholds that the app starts with. */
export function resetTargetData() {
  resetTargetPack();
  setTargetTuning(null);
}

/**
 * Erases what the learner left on this device, but for the keys that it `spares`. The interface language, the last
 * remote configuration and the guide-voice choice belong to the device and stay.
 */
export function clearLocalAccountData(spares?: (key: string) => boolean) {
  for (const key of storage.keys()) {
    if (!belongsToDevice(key) && !spares?.(key)) storage.remove(key);
  }
  resetTargetData();
}
