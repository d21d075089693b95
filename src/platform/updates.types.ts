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
