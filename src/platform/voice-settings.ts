import { Linking } from 'react-native';
import { openAppSettings } from './links';

/** Makers rename and remove these pages: the best one first. */
const VOICE_PAGES = ['com.android.settings.TTS_SETTINGS', 'android.speech.tts.engine.INSTALL_TTS_DATA'];

async function openPage(action: string): Promise<boolean> {
  try {
    await Linking.sendIntent(action);
    return true;
  } catch {
    return false;
  }
}

/** Opens the place where the learner can install a speech voice. Never fails. */
export async function openVoiceSettings(): Promise<void> {
  for (const action of VOICE_PAGES) {
    if (await openPage(action)) return;
  }
  await openAppSettings();
}
