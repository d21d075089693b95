import { applyRemoteConfig } from '@/core/remote-config';
import { KEYS, storage } from '@/core/storage';
import { onReturn } from '@/platform/app-state';
import { services } from '@/services';
import { isGatewayTimeSure } from '@/services/gateway-clock';

const GAP_MS = 60_000;

let lastAttempt = 0;

/** Puts the record of the last run in force, before the first screen. A maintenance may be over by now. */
export function restoreConfig() {
  const text = storage.getText(KEYS.remoteConfig);
  if (!text) return;
  try {
    applyRemoteConfig(JSON.parse(text, (name, value) => (name === 'maintenance' ? undefined : value)));
  } catch {
    applyRemoteConfig(null);
  }
}

/** Fetches the configuration and puts it in force. */
export async function fetchConfig(): Promise<void> {
  lastAttempt = Date.now();
  const raw = await services.config.fetch();
  if (raw === null) return;
  applyRemoteConfig(raw);
  storage.set(KEYS.remoteConfig, JSON.stringify(raw));
}

/** Never fails: what is in force stays until the next attempt. Without `force`, it fetches at most once a minute. */
export async function refreshConfig(force = false): Promise<void> {
  if (force || Date.now() - lastAttempt >= GAP_MS) await fetchConfig().catch(() => undefined);
}

export function startConfigSync(): () => void {
  void refreshConfig(true);
  // Any answer tells the time again.
  return onReturn(() => void refreshConfig(!isGatewayTimeSure()));
}
