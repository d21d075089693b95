/*
 * Joins the runtime's update state, the path, the remote config and the app state into one status
 * for the screens, with the pure rules in ota-rules deciding what is shown. During the start it
 * waits until the runtime is done, the watch gives up or the learner skips. After that a pending
 * update is loaded without asking only on a safe path, either soon after the app became active or
 * when it leaves or returns. Otherwise the learner is told of it. Times that no render depends on
 * live in refs.
 */
import { usePathname } from 'expo-router';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useRemoteConfig } from '@/core/remote-config';
import { isAppActive, isInBackground, onAppStateChange } from '@/platform/app-state';
import { downloadUpdate, reload, runningUpdate, useUpdateState } from '@/platform/updates';
import { reloadApp } from '../frame/reload-app';
import {
  createStartupWatch,
  FRESH_MS,
  isSafePath,
  needsOtaFix,
  type OtaView,
  otaView,
  RECHECK_GAP_MS,
  SHOW_PROGRESS_MS,
} from './ota-rules';

const WATCH_TICK_MS = 250;

export type OtaStatus = {
  /** Whether the app has something to show in place of the splash screen. */
  splashReady: boolean;
  view: OtaView;
  reloadNow: () => void;
  later: () => void;
  skipStartup: () => void;
};

/** Decides when the app waits for new code, when it tells of it and when it loads it. */
export function useOtaAutoUpdate(): OtaStatus {
  const path = usePathname();
  const { otaReloadBefore } = useRemoteConfig();
  const { isStartupRunning, isPending, isDownloading, progress } = useUpdateState();
  const [{ isEnabled, createdAt }] = useState(runningUpdate);
  // Where updates are disabled there is nothing to wait for, so the start counts as over from the
  // first render.
  const [hasGivenUp, setGivenUp] = useState(!isEnabled);
  const [isProgressShown, setProgressShown] = useState(false);
  const [isDismissed, setDismissed] = useState(false);
  const isFirstRun = useRef(true);
  const activatedAt = useRef(0);
  const checkedAt = useRef(0);

  const isStartupOver = hasGivenUp || !isStartupRunning;
  const urgent = needsOtaFix(otaReloadBefore, createdAt, isEnabled);

  const checkNow = () => {
    // Noted before the download begins, so a failed check also uses up the minute until the next.
    checkedAt.current = Date.now();
    void downloadUpdate().catch(() => undefined);
  };

  useEffect(() => {
    activatedAt.current = Date.now();
  }, []);

  useEffect(() => {
    if (!isDownloading) return;
    // A download that ends within 800 ms clears the timer and is never shown.
    const timer = setTimeout(() => setProgressShown(true), SHOW_PROGRESS_MS);
    return () => {
      clearTimeout(timer);
      setProgressShown(false);
    };
  }, [isDownloading]);

  // Reads the latest progress without being a dependency of the effect below. If progress
  // restarted that effect, each step would create a new watch and the 20-second limit would begin
  // again.
  const isWaitingTooLong = useEffectEvent((watch: ReturnType<typeof createStartupWatch>) =>
    watch(Date.now(), isDownloading, progress),
  );
  useEffect(() => {
    if (isStartupOver) return;
    const watch = createStartupWatch(Date.now());
    const timer = setInterval(() => {
      if (isWaitingTooLong(watch)) setGivenUp(true);
    }, WATCH_TICK_MS);
    return () => clearInterval(timer);
  }, [isStartupOver]);

  // After the first run, an update that becomes ready 9 seconds after activation on '/today'
  // reloads at once; after 10 seconds it is left to the toast.
  const applyPending = useEffectEvent(() => {
    const isFresh = Date.now() - activatedAt.current < FRESH_MS;
    if (isFirstRun.current || (isSafePath(path) && isFresh)) reloadApp();
  });
  useEffect(() => {
    if (isEnabled && isPending) applyPending();
  }, [isEnabled, isPending]);

  // Stands after the reload above: an update that is ready just as the start ends is still applied without asking.
  useEffect(() => {
    if (isStartupOver) isFirstRun.current = false;
  }, [isStartupOver]);

  // A fix is fetched without regard to the gap between checks, unless an update is already
  // waiting.
  const fetchFix = useEffectEvent(() => {
    if (!isPending) checkNow();
  });
  useEffect(() => {
    if (urgent && isStartupOver) fetchFix();
  }, [urgent, isStartupOver]);

  const onActivity = useEffectEvent(() => {
    // Nobody is looking at the app in the background, so freshness doesn't matter here, only that
    // the path is safe.
    if (isInBackground() && isPending && isSafePath(path)) void reload().catch(() => undefined);
    if (!isAppActive()) return;
    activatedAt.current = Date.now();
    // A pending update takes the place of a check, even on a path where it can't be loaded yet.
    if (isPending) {
      if (isSafePath(path)) reloadApp();
    } else if (Date.now() - checkedAt.current >= RECHECK_GAP_MS) {
      checkNow();
    }
  });
  useEffect(() => (isEnabled ? onAppStateChange(() => onActivity()) : undefined), [isEnabled]);

  return {
    splashReady: isStartupOver || isProgressShown,
    view: otaView({
      isStartupOver,
      isEnabled,
      isPathSafe: isSafePath(path),
      isPending,
      isDownloading,
      progress,
      isProgressShown,
      isDismissed,
      urgent,
    }),
    reloadNow: reloadApp,
    later: () => setDismissed(true),
    skipStartup: () => {
      // With 0 the activation looks long past, so an update that gets ready right after the skip
      // doesn't reload the app under the learner.
      activatedAt.current = 0;
      setGivenUp(true);
    },
  };
}
