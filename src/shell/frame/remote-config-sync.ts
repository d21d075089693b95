import { AppState } from 'react-native';
import { applyRemoteConfig } from '@/core/remote-config';
import { KEYS, storage } from '@/core/storage';
import { services } from '@/services';
import { catchUpGatewayClock } from '@/services/gateway-clock';

const GAP_MS = 60_000;

let lastAttempt = 0;

/** Puts the record of the last run in force, before the first screen. */
export function restoreConfig() {
  const text = storage.getText(KEYS.remoteConfig);
  if (!text) return;
  try {
    applyRemoteConfig(JSON.parse(text));
  } catch {
    applyRemoteConfig(null);
  }
}

/** Fetches the configuration; never fails. Without `force`, at most once a minute. */
export async function refreshConfig(force = false): Promise<void> {
  const now = Date.now();
  if (!force && now - lastAttempt < GAP_MS) return;
  lastAttempt = now;
  try {
    const raw = await services.config.fetch();
    if (raw === null) return;
    applyRemoteConfig(raw);
    storage.set(KEYS.remoteConfig, JSON.stringify(raw));
  } catch {
    // What is in force stays in force until the next attempt.
  }
}

export function startConfigSync(): () => void {
  void refreshConfig(true);
  const watch = AppState.addEventListener('change', (state) => {
    if (state !== 'active') return;
    void catchUpGatewayClock(() => refreshConfig(true));
    void refreshConfig();
  });
  return () => watch.remove();
}
