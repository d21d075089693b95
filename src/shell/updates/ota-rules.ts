const STARTUP_WAIT_MS = 5000;
const STALL_MS = 5000;
const STARTUP_MAX_MS = 20_000;
export const SHOW_PROGRESS_MS = 800;
export const FRESH_MS = 10_000;
export const RECHECK_GAP_MS = 60_000;

const SAFE_PATHS = ['/', '/today', '/practice', '/conversation', '/me', '/welcome'];

/** Whether a reload here interrupts nothing. */
export const isSafePath = (path: string) => SAFE_PATHS.includes(path);

/** Whether the code that runs now is older than a fix that everybody should have. */
export function needsOtaFix(reloadBefore: string, createdAt: Date | null, isEnabled: boolean): boolean {
  return isEnabled && reloadBefore !== '' && createdAt !== null && createdAt.getTime() < Date.parse(reloadBefore);
}

export type OtaView =
  | { kind: 'none' }
  | { kind: 'startup'; progress: number }
  | { kind: 'downloading'; progress: number; urgent: boolean }
  | { kind: 'ready'; urgent: boolean };

type ViewInput = {
  isStartupOver: boolean;
  isEnabled: boolean;
  isPathSafe: boolean;
  isPending: boolean;
  isDownloading: boolean;
  progress: number;
  isProgressShown: boolean;
  isDismissed: boolean;
  urgent: boolean;
};

export function otaView(now: ViewInput): OtaView {
  if (!now.isStartupOver) return now.isProgressShown ? { kind: 'startup', progress: now.progress } : { kind: 'none' };
  if (!now.isEnabled || !now.isPathSafe) return { kind: 'none' };
  if (now.isPending) return now.urgent || !now.isDismissed ? { kind: 'ready', urgent: now.urgent } : { kind: 'none' };
  if (now.isDownloading && now.isProgressShown) {
    return { kind: 'downloading', progress: now.progress, urgent: now.urgent };
  }
  return { kind: 'none' };
}

/** Asked again and again while the app waits for an update at start; says when the waiting has been enough. */
export function createStartupWatch(startedAt: number) {
  let best = -1;
  let progressedAt = startedAt;
  return (now: number, isDownloading: boolean, progress: number): boolean => {
    if (isDownloading && progress > best) {
      best = progress;
      progressedAt = now;
    }
    if (now - startedAt >= STARTUP_MAX_MS) return true;
    return isDownloading ? now - progressedAt >= STALL_MS : now - startedAt >= STARTUP_WAIT_MS;
  };
}
