import Constants from 'expo-constants';
import * as Updates from 'expo-updates';
import type { AppInfo, RunningUpdate } from './app-info.types';

export function appInfo(): AppInfo {
  const manifest = Constants.expoConfig;
  return {
    version: manifest?.version,
    iosBuildNumber: manifest?.ios?.buildNumber,
    androidVersionCode: manifest?.android?.versionCode,
  };
}

export function runningUpdate(): RunningUpdate {
  return {
    isEnabled: Updates.isEnabled,
    isEmbeddedLaunch: Updates.isEmbeddedLaunch,
    updateId: Updates.updateId,
    runtimeVersion: Updates.runtimeVersion,
    createdAt: Updates.createdAt,
  };
}
