import { Linking } from 'react-native';

/** Opens an address outside the app; false when nothing on the device takes it. */
export async function openAddress(url: string): Promise<boolean> {
  try {
    await Linking.openURL(url);
    return true;
  } catch {
    return false;
  }
}

export const canOpenAppSettings = true;

/** Opens the app's page in the system settings, where a refused permission can be given after all. */
export async function openAppSettings(): Promise<void> {
  await Linking.openSettings().catch(() => undefined);
}

/** Opens the system's list of keyboards, where one can be added. */
export async function openKeyboardSettings(): Promise<void> {
  await Linking.sendIntent('android.settings.INPUT_METHOD_SETTINGS').catch(openAppSettings);
}
