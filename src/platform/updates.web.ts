import type { ReloadScreen, RunningUpdate, UpdateState } from './updates.types';

// A page is always the version that its server holds; loading it again is the whole update.
const NOTHING: UpdateState = { isStartupRunning: false, isPending: false, isDownloading: false, progress: 0 };

/** There is no update runtime. */
export const runningUpdate = (): RunningUpdate => ({
  isEnabled: false,
  isEmbeddedLaunch: true,
  updateId: null,
  runtimeVersion: null,
  createdAt: null,
});

export const useUpdateState = () => NOTHING;

export async function downloadUpdate(): Promise<void> {}

/** Like on the phone, the app starts from its beginning: the address that is open may be the one that breaks. */
export async function reload(_screen?: ReloadScreen): Promise<void> {
  window.location.replace('/');
}
