/** The over-the-air update that runs now, as the update runtime reports it. */
export type RunningUpdate = {
  isEnabled: boolean;
  isEmbeddedLaunch: boolean;
  updateId: string | null;
  runtimeVersion: string | null;
  createdAt: Date | null;
};

/** What the update runtime does now. */
export type UpdateState = {
  isStartupRunning: boolean;
  /** Downloaded, and waits for a reload. */
  isPending: boolean;
  isDownloading: boolean;
  /** 0 to 1. */
  progress: number;
};

export type ReloadScreen = { backgroundColor: string; spinnerColor: string };
