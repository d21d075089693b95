import Constants from 'expo-constants';
import type { AppInfo, RunningUpdate } from './app-info.types';

export function appInfo(): AppInfo {
  const manifest = Constants.expoConfig;
  return {
    version: manifest?.version,
    iosBuildNumber: manifest?.ios?.buildNumber,
    androidVersionCode: manifest?.android?.versionCode,
  };
}

/** A page is always the version that its server holds: there is no update runtime. */
export function runningUpdate(): RunningUpdate {
  return { isEnabled: false, isEmbeddedLaunch: true, updateId: null, runtimeVersion: null, createdAt: null };
}
