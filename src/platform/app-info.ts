/*
 * Reads the version and build numbers from the Expo config; whatever the config lacks comes out
 * undefined.
 */
import Constants from 'expo-constants';

export function appInfo() {
  const manifest = Constants.expoConfig;
  return {
    version: manifest?.version,
    iosBuildNumber: manifest?.ios?.buildNumber,
    androidVersionCode: manifest?.android?.versionCode,
  };
}
