export type AppInfo = {
  version: string | undefined;
  iosBuildNumber: string | undefined;
  androidVersionCode: number | undefined;
};

/** The over-the-air update that runs now, as the update runtime reports it. */
export type RunningUpdate = {
  isEnabled: boolean;
  isEmbeddedLaunch: boolean;
  updateId: string | null;
  runtimeVersion: string | null;
  createdAt: Date | null;
};
