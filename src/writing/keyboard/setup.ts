import { storage, useStored } from '@/core/storage';
import { appKeyOf } from '@/shell/content/target-texts';

export const SETUP_PLATFORMS = ['ios', 'android'] as const;
export type SetupPlatform = (typeof SETUP_PLATFORMS)[number];

const MAX_STEPS = 20;

/** The keys of the target pack's texts on how to install a keyboard, up to the first number that is missing. */
export function setupStepKeys(
  setup: string,
  platform: SetupPlatform,
  target: string,
  hasText: (key: string) => boolean,
) {
  const keys: string[] = [];
  while (keys.length < MAX_STEPS) {
    const key = appKeyOf(`${setup}.${platform}.${keys.length + 1}`, target);
    if (key === null || !hasText(key)) break;
    keys.push(key);
  }
  return keys;
}

/** Whether the learner has ever typed with the phone's own keyboard for this method. */
export function useImeInstalled(methodId: string): [boolean, (isInstalled: boolean) => void] {
  const key = `typing.imeInstalled.${methodId}`;
  return [useStored(() => storage.getBoolean(key) ?? false), (isInstalled) => storage.set(key, isInstalled)];
}
