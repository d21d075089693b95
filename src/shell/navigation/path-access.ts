import { useEffect, useSyncExternalStore } from 'react';
import { appConfig } from '@/core/app-config';
import { createListeners } from '@/core/listeners';
import { getConfig, useRemoteConfig } from '@/core/remote-config';
import { KEYS, storage, useStored } from '@/core/storage';
import { getTarget, onTargetChange } from '@/core/target';
import { services } from '@/services';
import { refreshConfig } from '../frame/remote-config-sync';
import { currentSession, onSessionEnd } from '../session-end';

const ASK_AGAIN_MS = 15_000;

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

const hasConfig = () => appConfig.dataSource !== 'http' || storage.getText(KEYS.remoteConfig) !== undefined;

/** Whether the gateway has ever answered for the current target language. */
const isAnswered = () => storage.getBoolean(keyOf(getTarget())) !== undefined;

/** The configuration keeps the path from everybody. */
const isClosed = () => appConfig.dataSource === 'http' && getConfig().path.access === 'off';

/** Asks again, and tells whether an answer came. Without one everything stays as it was; this never fails. */
export async function refreshPathAccess(): Promise<boolean> {
  const target = getTarget();
  const session = currentSession();
  // Until the first configuration has come, the path counts as closed for everybody.
  if (!hasConfig()) await refreshConfig(true);
  if (!hasConfig() || session !== currentSession()) return false;
  try {
    const access = isClosed() ? { enabled: false } : await services.path.access();
    // The configuration may have closed the path while the question was out.
    if (session === currentSession()) store(access.enabled && !isClosed(), target);
    return true;
  } catch {
    // The last stored answer goes on deciding.
    return false;
  }
}

/** Asks when the learner's app opens, when the configuration changes it, and again until there is an answer. */
export function useFreshPathAccess(onboarded: boolean) {
  const { access } = useRemoteConfig().path;
  const hasAnswer = useStored(isAnswered);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another answer is due when the access changes.
  useEffect(() => {
    if (onboarded) void refreshPathAccess();
  }, [onboarded, access]);
  // One lost answer must not hide the path, and all that it holds, until the next start.
  useEffect(() => {
    if (!onboarded || hasAnswer) return;
    const timer = setInterval(() => void refreshPathAccess(), ASK_AGAIN_MS);
    return () => clearInterval(timer);
  }, [onboarded, hasAnswer]);
}

onTargetChange((target) => {
  publish(storage.getBoolean(keyOf(target)) ?? false);
  void refreshPathAccess();
});

onSessionEnd(() => publish(stored()));
