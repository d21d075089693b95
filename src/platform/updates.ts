import { reloadAppAsync } from 'expo';
import * as Updates from 'expo-updates';
import type { ReloadScreen, RunningUpdate, UpdateState } from './updates.types';

export function runningUpdate(): RunningUpdate {
  return {
    isEnabled: Updates.isEnabled,
    isEmbeddedLaunch: Updates.isEmbeddedLaunch,
    updateId: Updates.updateId,
    runtimeVersion: Updates.runtimeVersion,
    createdAt: Updates.createdAt,
  };
}

export function useUpdateState(): UpdateState {
  const { isStartupProcedureRunning, isUpdatePending, isDownloading, downloadProgress } = Updates.useUpdates();
  return {
    isStartupRunning: isStartupProcedureRunning,
    isPending: isUpdatePending,
    isDownloading,
    progress: downloadProgress ?? 0,
  };
}

/** Looks for newer code and downloads it; the runtime keeps it only with a signature that fits this build. */
export async function downloadUpdate(): Promise<void> {
  const { isAvailable } = await Updates.checkForUpdateAsync();
  if (isAvailable) await Updates.fetchUpdateAsync();
}

export function reload(screen?: ReloadScreen): Promise<void> {
  // The update runtime refuses where it is off; the app can still start its own code again.
  if (!Updates.isEnabled) return reloadAppAsync();
  return Updates.reloadAsync(
    screen && {
      reloadScreenOptions: {
        backgroundColor: screen.backgroundColor,
        spinner: { enabled: true, color: screen.spinnerColor },
        fade: true,
      },
    },
  );
}
