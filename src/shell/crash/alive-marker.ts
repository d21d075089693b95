import { custom } from 'valibot';
import { appVersion, otaUpdate } from '@/core/app-version';
import { isRecord } from '@/core/is-record';
import { readStored } from '@/core/read-stored';
import { KEYS, storage } from '@/core/storage';

/**
 * A note in the store while the app is in the foreground. Found at a start, it tells that the run before ended there:
 * by a native crash, by the system's watchdog or for want of memory.
 */
type AliveMarker = { route?: string; since?: string; version?: string; update?: string };

const ROUTE_LENGTH = 80;
let route = '/';

export const currentRoute = () => route;
export const runningCode = () => otaUpdate()?.id ?? 'embedded';

export function markAlive() {
  try {
    const marker: AliveMarker = {
      route,
      since: new Date().toISOString(),
      version: appVersion() ?? undefined,
      update: runningCode(),
    };
    storage.set(KEYS.aliveMarker, JSON.stringify(marker));
  } catch {
    // A run without its note is only missing from the reports.
  }
}

export function markCleanExit() {
  try {
    storage.remove(KEYS.aliveMarker);
  } catch {
    // As above.
  }
}

export function setCrashRoute(path: string) {
  route = path.slice(0, ROUTE_LENGTH);
  if (storage.getText(KEYS.aliveMarker) !== undefined) markAlive();
}

/** Takes the note that the run before left, if it left one. A note that can't be read counts as an empty one. */
export function takeLeftMarker(): AliveMarker | null {
  if (storage.getText(KEYS.aliveMarker) === undefined) return null;
  const marker = readStored(KEYS.aliveMarker, custom<AliveMarker>(isRecord));
  markCleanExit();
  return marker ?? {};
}
