import { usePathname } from 'expo-router';
import { useEffect } from 'react';
import { KEYS, storage, useStored } from '@/core/storage';
import { announceScreen } from '@/platform/accessibility/announce-screen';
import { onAppStateChange } from '@/platform/app-state';
import { hideSplash } from '@/platform/display/splash';
import { startDiagnosticsSync } from '@/services/diagnostics';
import { setBlockedHandler, setUnauthorizedHandler } from '@/services/session-handlers';
import { expireSession, settleDeletion, useAccountState, useSession } from '../auth/account-state';
import { contentStore } from '../content/content-store';
import { setCrashRoute } from '../crash/alive-marker';
import { useFreshPathAccess } from '../navigation/path-access';
import { sendAnswers } from '../onboarding/pending-saves';
import { useDailyReminders } from '../reminders/use-daily-reminders';
import { followOtherTabs } from '../session-end';
import { refreshConfig, startConfigSync } from './remote-config-sync';

const ASK_AGAIN_MS = 15_000;

/** What the app does in the background for as long as it runs, and the end of the splash screen once it can be seen. */
export function useAppTasks({ isVisible }: { isVisible: boolean }) {
  const path = usePathname();
  const state = useAccountState();
  const session = useSession();
  const isSignedIn = state !== 'signedOut';
  const onboarded = state === 'onboarded';
  const wasDeletionAsked = useStored(() => storage.getBoolean(KEYS.deletionAsked)) && isSignedIn;

  useEffect(() => setCrashRoute(path), [path]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each address is another screen.
  useEffect(announceScreen, [path]);
  useEffect(() => {
    if (isVisible) hideSplash();
  }, [isVisible]);
  useEffect(startConfigSync, []);
  useFreshPathAccess(onboarded);
  // Lessons outside the drills need the language's texts and thresholds too.
  useEffect(() => {
    if (!onboarded) return;
    void contentStore.start();
    // After a failure this loads again, and after anything else it does nothing.
    return onAppStateChange(() => void contentStore.start());
  }, [onboarded]);
  useEffect(startDiagnosticsSync, []);
  useEffect(() => {
    setUnauthorizedHandler(expireSession);
    return () => setUnauthorizedHandler(null);
  }, []);
  useEffect(() => {
    setBlockedHandler(() => void refreshConfig(true));
    return () => setBlockedHandler(null);
  }, []);
  useEffect(followOtherTabs, []);
  // biome-ignore lint/correctness/useExhaustiveDependencies: one sign-in can follow another at once.
  useEffect(() => {
    if (!isSignedIn) return;
    void sendAnswers();
    // A phone can keep the app for weeks without another start.
    return onAppStateChange(() => void sendAnswers());
  }, [isSignedIn, session]);
  useEffect(() => {
    if (!wasDeletionAsked) return;
    void settleDeletion();
    const timer = setInterval(() => void settleDeletion(), ASK_AGAIN_MS);
    return () => clearInterval(timer);
  }, [wasDeletionAsked]);
  useDailyReminders(onboarded);
}
