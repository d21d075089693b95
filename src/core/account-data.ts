import { setTargetTuning } from './remote-config';
import { KEYS, storage } from './storage';
import { resetTargetPack } from './target';

/** Essays written without a connection exist nowhere but under these keys. */
const EXAM_DRAFTS = 'exam.draft.';

function belongsToDevice(key: string): boolean {
  if (key === KEYS.guideVoice) return storage.getBoolean(key) !== undefined;
  return (key === KEYS.locale || key === KEYS.remoteConfig) && Boolean(storage.getText(key));
}

/**
 * Erases what the learner left on this device. The interface language, the last remote configuration and
 * the guide-voice choice belong to the device and stay.
 */
export function clearLocalAccountData({ keepExamDrafts = false } = {}) {
  for (const key of storage.keys()) {
    if (belongsToDevice(key) || (keepExamDrafts && key.startsWith(EXAM_DRAFTS))) continue;
    storage.remove(key);
  }
  resetTargetPack();
  setTargetTuning(null);
}
