import { useSyncExternalStore } from 'react';
import { appConfig } from '@/core/app-config';
import { createListeners } from '@/core/listeners';
import { getConfig } from '@/core/remote-config';
import { KEYS, storage } from '@/core/storage';
import { getTarget, onTargetChange } from '@/core/target';
import { services } from '@/services';
import { currentSession, onSessionEnd } from '../session-end';

const keyOf = (target: string) => `${KEYS.pathEnabled}.${target}`;

const stored = () => storage.getBoolean(keyOf(getTarget())) ?? storage.getBoolean(KEYS.pathEnabled) ?? false;

let enabled = stored();
const { subscribe, notify } = createListeners();

function publish(next: boolean) {
  if (next === enabled) return;
  enabled = next;
  notify();
}

function store(next: boolean, target: string) {
  storage.set(keyOf(target), next);
  if (target !== getTarget()) return;
  storage.set(KEYS.pathEnabled, next);
  publish(next);
}

/** Whether the learning path is open for the current target language. */
export const isPathEnabled = () => enabled;

export const usePathEnabled = () => useSyncExternalStore(subscribe, isPathEnabled);

/** Asks again, and tells whether an answer came. Without one everything stays as it was; this never fails. */
export async function refreshPathAccess(): Promise<boolean> {
  const target = getTarget();
  const session = currentSession();
  if (appConfig.dataSource === 'http' && getConfig().path.access === 'off') {
    store(false, target);
    return true;
  }
  try {
    const access = await services.path.access();
    if (session === currentSession()) store(access.enabled, target);
    return true;
  } catch {
    // The last stored answer goes on deciding.
    return false;
  }
}

onTargetChange((target) => {
  publish(storage.getBoolean(keyOf(target)) ?? false);
  void refreshPathAccess();
});

onSessionEnd(() => publish(stored()));
