/*
 * Holds the splash screen until `hideSplash` is called; a failure to hold it is swallowed, so the
 * start goes on.
 */
import * as SplashScreen from 'expo-splash-screen';

export function holdSplash() {
  void SplashScreen.preventAutoHideAsync().catch(() => undefined);
}

export const hideSplash = () => SplashScreen.hide();
